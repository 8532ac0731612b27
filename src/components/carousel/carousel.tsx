import { useCallback, useEffect, useRef, useState, type ReactElement } from 'react';
import { FlatList, Platform, StyleSheet, View } from 'react-native';

import { useLatestCallback } from '@/design-system/use-latest-callback';

import { DEFAULT_AUTO_INTERVAL_TIME, PAGE_WIDTH } from './carousel-constants';
import { PaginationDots } from './pagination-dots';

const DOTS_OVERLAP = 28;

export interface CarouselProps<Item> {
  data: readonly Item[];
  renderItem: (slide: { item: Item; index: number }) => ReactElement | null;
  keyExtractor: (item: Item, index: number) => string;
  /** From the start of one slide to that of the next. */
  slideWidth?: number;
  autoScroll?: boolean;
  autoIntervalTime?: number;
  /** Goes back to the first slide after the last. */
  loop?: boolean;
  indicator?: boolean;
  /** Stops at a slide after a drag. */
  snapScroll?: boolean;
  /** Stops at a whole page after a drag. */
  snapToStart?: boolean;
}

/** Slides in a row that a finger turns, and a clock too where it is asked to. */
export function Carousel<Item>({
  data,
  renderItem,
  keyExtractor,
  slideWidth = PAGE_WIDTH,
  autoScroll = false,
  autoIntervalTime = DEFAULT_AUTO_INTERVAL_TIME,
  loop = false,
  indicator = false,
  snapScroll = false,
  snapToStart = false,
}: CarouselProps<Item>) {
  const list = useRef<FlatList<Item>>(null);
  const [shown, setShown] = useState(0);
  const [isHeld, setHeld] = useState(false);
  const isByFinger = useRef(false);
  const clock = useRef<ReturnType<typeof setInterval>>(undefined);
  const last = data.length - 1;

  const scrollTo = useCallback(
    (index: number) => {
      isByFinger.current = false;
      list.current?.scrollToOffset({ offset: index * slideWidth, animated: true });
    },
    [slideWidth],
  );

  const hold = () => {
    isByFinger.current = true;
    setHeld(true);
  };
  const release = () => setHeld(false);
  // A covered page doesn't turn: it is asked again.
  const turn = useLatestCallback(() => scrollTo(loop && shown < last ? shown + 1 : 0));
  const startClock = useLatestCallback(() => {
    clearInterval(clock.current);
    if (autoScroll && !isHeld && last > 0) clock.current = setInterval(turn, autoIntervalTime);
  });
  useEffect(() => {
    startClock();
    return () => clearInterval(clock.current);
  }, [autoScroll, isHeld, last, autoIntervalTime, startClock]);

  const batch = Math.max(1, Math.ceil(data.length / 3));
  return (
    // A browser tells nothing of drags.
    <View {...(Platform.OS === 'web' && { onTouchMove: hold, onTouchEnd: release, onTouchCancel: release })}>
      <FlatList
        ref={list}
        horizontal
        data={data}
        renderItem={renderItem}
        keyExtractor={keyExtractor}
        // A slide that has yet to be drawn has its room, or a press on its dot would stop before it.
        getItemLayout={(_, index) => ({ index, length: slideWidth, offset: index * slideWidth })}
        initialNumToRender={batch}
        maxToRenderPerBatch={batch}
        bounces={false}
        showsHorizontalScrollIndicator={false}
        // A browser stops at each slide, whatever its width.
        pagingEnabled={snapToStart || (snapScroll && Platform.OS === 'web')}
        snapToInterval={snapScroll && Platform.OS !== 'web' ? slideWidth : undefined}
        disableIntervalMomentum={snapToStart}
        decelerationRate={snapScroll ? 'fast' : 'normal'}
        scrollEventThrottle={100}
        onScrollBeginDrag={hold}
        onScrollEndDrag={release}
        onScroll={({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) => {
          // A browser tells of the last turn when the page is covered already, and without its measures.
          if (!layoutMeasurement.width) return;
          const isAtEnd = contentOffset.x + layoutMeasurement.width >= contentSize.width - 1;
          setShown(isAtEnd ? last : Math.min(last, Math.round(contentOffset.x / slideWidth)));
          // The slide that a finger has turned to gets its full time, once it rests.
          if (isByFinger.current) startClock();
        }}
      />
      {indicator ? (
        <View style={styles.dots}>
          <PaginationDots count={data.length} activeDotNumber={shown} handleDotPress={scrollTo} />
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({ dots: { marginTop: -DOTS_OVERLAP, height: DOTS_OVERLAP } });
