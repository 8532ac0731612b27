import { Pressable, StyleSheet } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { AppStrings } from '@/core/app-strings';
import { BorderRadius, FontWeights, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { LocalImage } from '@/design-system/local-image';
import { SHADOW_EXTRA_DARK } from '@/design-system/tokens';
import { useEffectOnce } from '@/design-system/use-effect-once';

import markerOff from '../../../assets/png/marker-off.png';

export function NoLocationPermission({ onPress }: { onPress: () => void }) {
  useEffectOnce(() => Analytics.onboarding.map.trackNoLocationPermission());
  return (
    <Pressable accessibilityRole="button" onPress={onPress} style={styles.card} testID="noLocationPermission">
      <LocalImage source={markerOff} resizeMode={LocalImage.resizeMode.contain} style={styles.image} />
      <Text style={styles.text}>{AppStrings.deliverLocationMap.NO_LOCATION_PERMISSION}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    ...SHADOW_EXTRA_DARK,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: ScreenSpacing.SMALL,
    marginBottom: ScreenSpacing.DEFAULT,
    padding: ScreenSpacing.SMALL,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.neutral.white,
  },
  image: { width: 30, height: 30 },
  text: { ...typography.body.small, fontWeight: FontWeights.MEDIUM, color: colors.gray.dark, flexShrink: 1 },
});
