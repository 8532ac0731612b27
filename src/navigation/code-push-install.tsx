import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { ScreenSpacing, Text, colors, typography } from '@/design-system';
import { PopupLayer } from '@/design-system/popup-layers';
import { updateOverTheAir, useCodePushInstall } from '@/features/launch/over-the-air-update';

/** A progress bar. `progress` goes from 0 to 1. */
export function Progressbar({ progress }: { progress: number }) {
  const [animatedProgress] = useState(() => new Animated.Value(0));
  // The native driver can't animate a width.
  useEffect(() => Animated.spring(animatedProgress, { toValue: progress, useNativeDriver: false }).start(), [animatedProgress, progress]);
  const width = animatedProgress.interpolate({ inputRange: [0, 1], outputRange: ['0%', '100%'] });
  return (
    <View accessibilityRole="progressbar" accessibilityValue={{ min: 0, max: 100, now: Math.round(progress * 100) }} style={styles.track}>
      <Animated.View style={[styles.filled, { width }]} />
    </View>
  );
}

/** Checks for an over-the-air update. If the update can't wait for the next launch, covers the app during the download. */
export function CodePushInstall() {
  const { isUpdating, downloadProgress } = useCodePushInstall();
  useEffect(() => void updateOverTheAir(), []);
  if (!isUpdating) return null;

  const { INSTALLING, DOWNLOADING, TITLE, SUBTITLE } = AppStrings.codePush;
  return (
    <PopupLayer>
      <View style={styles.overlay}>
        <Text style={styles.status}>{downloadProgress >= 1 ? INSTALLING : DOWNLOADING}</Text>
        <View style={styles.bar}>
          <Progressbar progress={downloadProgress} />
        </View>
        <Text style={styles.title}>{TITLE}</Text>
        <Text style={styles.subtitle}>{SUBTITLE}</Text>
      </View>
    </PopupLayer>
  );
}

const styles = StyleSheet.create({
  overlay: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    gap: ScreenSpacing.DEFAULT,
    backgroundColor: colors.neutral.white,
  },
  status: { ...typography.body.small, color: colors.accent.secondary, textTransform: 'uppercase' },
  bar: { width: '75%', height: 12 },
  track: { flex: 1, overflow: 'hidden', borderRadius: 16, backgroundColor: colors.gray.extraLight },
  filled: { height: '100%', backgroundColor: colors.accent.secondary },
  title: { ...typography.title.bold, marginHorizontal: ScreenSpacing.LARGE, textAlign: 'center' },
  subtitle: { ...typography.body.default, marginHorizontal: ScreenSpacing.LARGE, color: colors.gray.medium, textAlign: 'center' },
});
