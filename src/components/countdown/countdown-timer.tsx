import { StyleSheet } from 'react-native';

import type { Amount } from '@/core/records/server-values';
import { BorderRadius, Gradient, Icon, IconSizes, Text, colors, typography } from '@/design-system';
import { LinearGradient } from '@/design-system/linear-gradient';

import { useFlashSaleCounter } from './counters';

interface CountDownTimerProps {
  startTime?: string;
  /** Duration of the flash sale in hours. */
  duration?: Amount;
  icon?: string;
}

/** Countdown of a flash sale in hours, minutes and seconds. Whole days are left out. */
export function CountDownTimer({ startTime, duration, icon = 'flash-outline' }: CountDownTimerProps) {
  const text = useFlashSaleCounter({ startTime, duration });
  if (!text) return null;
  return (
    <LinearGradient colors={[Gradient.START, Gradient.END]} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} style={styles.pill}>
      <Icon name={icon} size={IconSizes.MEDIUM} color={colors.neutral.white} />
      <Text style={styles.text}>{text}</Text>
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    height: 28,
    paddingHorizontal: 8,
    borderRadius: BorderRadius.SMALL,
  },
  text: { ...typography.body.default, fontVariant: ['tabular-nums'], color: colors.neutral.white },
});
