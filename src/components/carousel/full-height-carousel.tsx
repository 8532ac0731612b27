import { useEffect, useRef, useState } from 'react';
import { FlatList, StyleSheet, View, useWindowDimensions, type ImageSourcePropType } from 'react-native';

import { BorderRadius, ScreenSpacing, colors } from '@/design-system';
import { Image } from '@/design-system/image';
import { LocalImage } from '@/design-system/local-image';

const DEFAULT_AUTO_INTERVAL_TIME = 3000;

interface FullHeightCarouselProps {
  /** Pictures that ship with the app, or addresses. */
  data: readonly (ImageSourcePropType | string)[];
  autoIntervalTime?: number;
}

/** Pictures that take turns; a finger can turn them too. */
export function FullHeightCarousel({ data, autoIntervalTime = DEFAULT_AUTO_INTERVAL_TIME }: FullHeightCarouselProps) {
  const { width } = useWindowDimensions();
  const list = useRef<FlatList>(null);
  const [shown, setShown] = useState(0);
  // A row gives its cells no height of their own.
  const [height, setHeight] = useState(0);

  useEffect(() => {
    if (data.length < 2) return undefined;
    // Begins anew with each turn, so that a picture turned by hand gets its full time.
    const timer = setTimeout(() => {
      const next = (shown + 1) % data.length;
      list.current?.scrollToIndex({ index: next, animated: next > 0 });
    }, autoIntervalTime);
    return () => clearTimeout(timer);
  }, [shown, data.length, autoIntervalTime]);

  return (
    <View style={styles.carousel}>
      <FlatList
        ref={list}
        onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
        extraData={height}
        horizontal
        pagingEnabled
        bounces={false}
        showsHorizontalScrollIndicator={false}
        data={data}
        keyExtractor={(picture, position) => (typeof picture === 'string' ? picture : String(position))}
        getItemLayout={(_data, index) => ({ length: width, offset: width * index, index })}
        scrollEventThrottle={100}
        onScroll={({ nativeEvent }) => setShown(Math.round(nativeEvent.contentOffset.x / width))}
        renderItem={({ item }) =>
          typeof item === 'string' ? (
            <Image source={{ uri: item }} resizeMode={Image.resizeMode.contain} style={[styles.slide, { width, height }]} />
          ) : (
            <LocalImage source={item} resizeMode={LocalImage.resizeMode.contain} style={[styles.slide, { width, height }]} />
          )
        }
      />
      <View style={styles.dots}>
        {data.map((picture, position) => (
          <View key={typeof picture === 'string' ? picture : position} style={[styles.dot, position === shown && styles.current]} />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  carousel: { flex: 1 },
  slide: { borderRadius: BorderRadius.LARGE },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: ScreenSpacing.SMALL, paddingVertical: ScreenSpacing.SMALL },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: colors.gray.extraLight },
  current: { backgroundColor: colors.accent.primary },
});
