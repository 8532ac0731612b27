import { Pressable, StyleSheet } from 'react-native';

import { asBanner } from '@/core/records/banner';
import { colors } from '@/design-system';
import { Image } from '@/design-system/image';
import { SHADOW_LIGHT } from '@/design-system/tokens';
import { useCountryCode, useFTAHomeScreen } from '@/state/app-init';

import { getBannerTarget } from '../banner/banner-target';
import { useBannerClick } from '../banner/use-banner-click';

const DEFAULT_SIZE = 100;

/** Returns the aspect ratio of a text such as "100x50" (2 in this case), or 1 if it is invalid. */
function readRatio(text: unknown): number {
  const [width = NaN, height = NaN] = String(text).split('x').map(Number);
  return width / height > 0 ? width / height : 1;
}

/** Reads the button's look from the server's configuration. By default, the button is round and has the secondary accent colour. */
function getFloatingButtonLook(record: Record<string, unknown>) {
  const side = Number(record.width) || Number(record.icon_width) || DEFAULT_SIZE;
  return {
    color: String(record.image_bg_color || record.fta_bg_color || colors.accent.secondary),
    side,
    radius: record.border_radius === 0 ? 0 : Number(record.border_radius) || side / 2,
    hasShadow: record.has_shadow !== false,
    ratio: readRatio(record.icon_aspect_ratio),
  };
}

/** Floating button on the home screen. The server configures its look and the screen that it opens. */
export function FloatingButton() {
  const record = useFTAHomeScreen();
  const openTarget = useBannerClick();
  const target = asBanner(record?.click_action) ?? {};
  const route = getBannerTarget(target, useCountryCode())?.name;
  if (!record?.active) return null;

  const { color, side, radius, hasShadow, ratio } = getFloatingButtonLook(record);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={target.name || route}
      onPress={() => openTarget(target)}
      style={[styles.box, hasShadow && SHADOW_LIGHT, { width: side, height: side, borderRadius: radius, backgroundColor: color }]}
      testID="floatingButton"
    >
      <Image source={{ uri: String(record.icon ?? '') }} contentFit="contain" style={[styles.icon, { aspectRatio: ratio }]} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  box: { alignSelf: 'flex-end', alignItems: 'center', justifyContent: 'center', overflow: 'hidden', margin: 10 },
  icon: { maxWidth: '100%', maxHeight: '100%', width: '100%' },
});
