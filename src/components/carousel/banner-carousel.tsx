/*
 * Shows banners in a Carousel, with each banner inset by a gap and a fixed width. The scroll
 * settings pass through to Carousel unchanged, while this component supplies the slide width, the
 * keys and the rendering. A press on a Banner returns here and is passed on with the banner and
 * its position in the data.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import type { BannerItem } from '@/core/records/banner';

import { Banner } from '../banner/banner';
import { Carousel, type CarouselProps } from './carousel';
import { CAROUSEL_WIDTH, GAP_BETWEEN_SLIDES, PAGE_WIDTH } from './carousel-constants';

interface BannerCarouselProps extends Pick<
  CarouselProps<BannerItem>,
  'autoScroll' | 'autoIntervalTime' | 'loop' | 'indicator' | 'snapScroll'
> {
  data: BannerItem[];
  aspectRatio?: string;
  /** Slide width as a percentage of the screen width. */
  carouselWidth?: number;
  isCircular?: boolean;
  wrapperStyles?: StyleProp<ViewStyle>;
  onBannerPress?: (banner: BannerItem, position: number) => void;
}

export function BannerCarousel({
  data,
  carouselWidth,
  aspectRatio,
  isCircular,
  wrapperStyles,
  onBannerPress,
  ...carouselProps
}: BannerCarouselProps) {
  // A missing or zero percentage selects the default width. On a screen 400 wide, a
  // `carouselWidth` of 50 gives a banner of 200 and, with the gap of 12, a slide step of 212.
  const width = carouselWidth ? (PAGE_WIDTH * carouselWidth) / 100 : CAROUSEL_WIDTH;
  return (
    <Carousel
      {...carouselProps}
      data={data}
      slideWidth={width + GAP_BETWEEN_SLIDES}
      keyExtractor={(banner, position) => banner.img ?? String(position)}
      renderItem={({ item, index }) => (
        <View style={[styles.slide, { width }, index === data.length - 1 && styles.last]}>
          <Banner
            banner={item}
            aspectRatio={aspectRatio}
            isCircular={isCircular}
            contentFit="cover"
            wrapperStyles={wrapperStyles}
            onBannerPress={() => onBannerPress?.(item, index)}
          />
        </View>
      )}
    />
  );
}

/**
 * The left margin is the gap that is counted in `slideWidth`, so change both together. Only the
 * last slide has a right margin, which keeps it off the end of the list.
 */
const styles = StyleSheet.create({
  slide: { marginLeft: GAP_BETWEEN_SLIDES },
  last: { marginRight: GAP_BETWEEN_SLIDES },
});
