import { useState } from 'react';
import { StyleSheet, View, useWindowDimensions, type ImageSourcePropType } from 'react-native';

import { BorderRadius } from '@/design-system';
import { Image } from '@/design-system/image';
import { LocalImage } from '@/design-system/local-image';

import { Carousel } from './carousel';

interface FullHeightCarouselProps {
  /** Pictures that ship with the app, or addresses. */
  data: readonly (ImageSourcePropType | string)[];
  autoIntervalTime?: number;
  /** Unless this is false, the pictures take turns by the clock. */
  turnsByItself?: boolean;
  /** As wide as the window, also where that changes, unless this is given. */
  slideWidth?: number;
}

/** Pictures that fill their room, one at a time. */
export function FullHeightCarousel({ data, autoIntervalTime, turnsByItself = true, slideWidth: givenWidth }: FullHeightCarouselProps) {
  const { width: windowWidth } = useWindowDimensions();
  const slideWidth = givenWidth ?? windowWidth;
  // A row gives its slides no height of their own.
  const [height, setHeight] = useState(0);
  const style = [styles.slide, { height, width: slideWidth }];
  return (
    <View style={styles.room} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
      {height > 0 && (
        <Carousel
          autoScroll={turnsByItself}
          loop={turnsByItself}
          indicator={turnsByItself || data.length > 1}
          snapToStart
          // Slides of a width of their own would end a little further beside their room with each turn.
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
