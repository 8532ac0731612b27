import { Pressable, StyleSheet, type GestureResponderEvent } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { ScreenSpacing, Text, colors, typography } from '@/design-system';
import { LocalImage } from '@/design-system/local-image';
import { SHADOW_EXTRA_DARK } from '@/design-system/tokens';

import myLocation from '../../../assets/png/my-location.png';

export function LocateMe({ onPress }: { onPress: (event: GestureResponderEvent) => void }) {
  return (
    <Pressable accessibilityRole="button" hitSlop={6} onPress={onPress} style={styles.pill} testID="locateMe">
      <LocalImage source={myLocation} style={styles.image} />
      <Text style={styles.text}>{AppStrings.deliverLocationMap.LOCATE_ME}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  pill: {
    ...SHADOW_EXTRA_DARK,
    flexDirection: 'row',
    alignItems: 'center',
    gap: ScreenSpacing.SMALL,
    paddingVertical: 6,
    paddingHorizontal: 12,
    borderRadius: 16,
    backgroundColor: colors.neutral.white,
  },
  image: { width: 20, height: 20 },
  text: { ...typography.title.bold, fontSize: 14, color: colors.accent.primary },
});
