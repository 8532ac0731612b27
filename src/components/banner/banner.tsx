import { Pressable, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import type { BannerItem } from '@/core/records/banner';
import { BorderRadius, Text, colors, typography } from '@/design-system';
import { DynamicHeightImage } from '@/design-system/dynamic-height-image';
import { Image, type ImageProps } from '@/design-system/image';
import { isValidHexColor } from '@/design-system/tokens';

interface BannerProps {
  banner?: BannerItem;
  /** Image URL, if there is no `banner`. */
  imageURI?: string;
  /** Accessibility label, if there is no `banner` or the banner has neither a name nor a caption. */
  name?: string;
  /** Width and height, as in "3x1", or "circle" for a square image. */
  aspectRatio?: string;
  isCircular?: boolean;
  contentFit?: ImageProps['contentFit'];
  onBannerPress?: (banner?: BannerItem) => void;
  wrapperStyles?: StyleProp<ViewStyle>;
}

function getRatio(size: string | undefined): number {
  if (size === 'circle') return 1;
  const [width, height] = (size ?? '').split('x').map(Number);
  return width && height ? width / height : 0;
}

/** Banner image, which can be tapped if `onBannerPress` is set. With an `aspectRatio`, the layout doesn't jump when the image loads. */
export function Banner({
  banner,
  imageURI,
  name,
  aspectRatio,
  isCircular,
  contentFit = 'fill',
  onBannerPress,
  wrapperStyles,
}: BannerProps) {
  const source = { uri: banner ? banner.img : imageURI };
  const ratio = getRatio(aspectRatio);
  // The header of the home screen has text on top of a banner. This colour keeps the text readable until the image has loaded.
  const backgroundColor = isValidHexColor(banner?.color) ? banner?.color : colors.skeleton.light;
  const image = ratio ? (
    <Image
      source={source}
      contentFit={contentFit}
      style={[styles.image, { aspectRatio: ratio, backgroundColor }]}
      testID="bannerImagePress"
    />
  ) : (
    <DynamicHeightImage source={source} contentFit={contentFit} testID="bannerImagePress" />
  );
  return (
    <Pressable
      disabled={!onBannerPress}
      accessibilityRole={onBannerPress ? 'button' : 'image'}
      accessibilityLabel={banner?.name || banner?.caption || name}
      onPress={() => onBannerPress?.(banner)}
      style={[styles.box, isCircular && styles.circle, wrapperStyles]}
      testID="bannerPress"
    >
      {image}
      {banner?.caption ? (
        <View style={styles.caption}>
          <Text style={styles.captionText}>{banner.caption}</Text>
        </View>
      ) : null}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  box: { borderRadius: BorderRadius.LARGE, overflow: 'hidden' },
  circle: { borderRadius: 999 },
  image: { width: '100%' },
  caption: { position: 'absolute', bottom: 0, width: '100%', padding: 4, backgroundColor: colors.overlay.caption },
  captionText: { ...typography.body.small, color: colors.neutral.white, textAlign: 'center' },
});
