import { useState } from 'react';
import { StyleSheet, View, useWindowDimensions, type ImageSourcePropType } from 'react-native';

import { BorderRadius } from '@/design-system';
import { Image } from '@/design-system/image';
import { LocalImage } from '@/design-system/local-image';

import { Carousel } from './carousel';

interface FullHeightCarouselProps {
  /** Bundled images, or image URLs. */
  data: readonly (ImageSourcePropType | string)[];
  autoIntervalTime?: number;
  autoScroll?: boolean;
  /** By default, the current width of the window. */
  slideWidth?: number;
}

/** Carousel that shows one image at a time, in the full height of its parent. */
export function FullHeightCarousel({ data, autoIntervalTime, autoScroll = true, slideWidth: givenWidth }: FullHeightCarouselProps) {
  const { width: windowWidth } = useWindowDimensions();
  const slideWidth = givenWidth ?? windowWidth;
  // The carousel is only as high as its slides, so measure the available height and set it on each slide.
  const [height, setHeight] = useState(0);
  const style = [styles.slide, { height, width: slideWidth }];
  return (
    <View style={styles.room} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
      {height > 0 && (
        <Carousel
          autoScroll={autoScroll}
          loop={autoScroll}
          indicator={autoScroll || data.length > 1}
          snapToStart
          // On Android and iOS, `snapToStart` moves the slides by the width of the list. If the slides have another width, the carousel
          // has to snap to them instead.
          snapScroll={givenWidth !== undefined}
          slideWidth={slideWidth}
          autoIntervalTime={autoIntervalTime}
          data={data}
          keyExtractor={(_, position) => String(position)}
          renderItem={({ item }) =>
            typeof item === 'string' ? (
              <Image source={{ uri: item }} contentFit="contain" style={style} />
            ) : (
              <LocalImage source={item} resizeMode={LocalImage.resizeMode.contain} style={style} />
            )
          }
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  room: { flex: 1 },
  slide: { borderRadius: BorderRadius.LARGE },
});
