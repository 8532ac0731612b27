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
  /** The slide that a finger has turned to: it gets its full time. */
  const [chosen, setChosen] = useState(0);
  const isByClock = useRef(false);
  const last = data.length - 1;

  const scrollTo = useCallback(
    (index: number) => list.current?.scrollToOffset({ offset: index * slideWidth, animated: true }),
    [slideWidth],
  );

  const hold = () => {
    isByClock.current = false;
    setHeld(true);
  };
  const turn = useLatestCallback(() => {
    isByClock.current = true;
    scrollTo(loop && shown < last ? shown + 1 : 0);
  });
  useEffect(() => {
    if (!autoScroll || isHeld || last < 1) return undefined;
    // A covered page doesn't turn: it is asked again.
    const timer = setInterval(turn, autoIntervalTime);
    return () => clearInterval(timer);
  }, [autoScroll, isHeld, last, chosen, autoIntervalTime, turn]);

  const batch = Math.max(1, Math.ceil(data.length / 3));
  return (
    <View onTouchStart={hold} onTouchEnd={() => setHeld(false)} onTouchCancel={() => setHeld(false)}>
      <FlatList
        ref={list}
        horizontal
        data={data}
        renderItem={renderItem}
        keyExtractor={keyExtractor}
        initialNumToRender={batch}
        maxToRenderPerBatch={batch}
        bounces={false}
        showsHorizontalScrollIndicator={false}
        // A browser stops at each slide, whatever its width.
        pagingEnabled={snapToStart || (snapScroll && Platform.OS === 'web')}
        snapToInterval={snapScroll && Platform.OS !== 'web' ? slideWidth : undefined}
        decelerationRate={snapScroll ? 'fast' : 'normal'}
        scrollEventThrottle={100}
        // A phone ends the touch where its own scrolling begins.
        onScrollBeginDrag={hold}
        onScrollEndDrag={() => setHeld(false)}
        onScroll={({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) => {
          // A browser tells of the last turn when the page is covered already, and without its measures.
          if (!layoutMeasurement.width) return;
          const isAtEnd = contentOffset.x + layoutMeasurement.width >= contentSize.width - 1;
          const slide = isAtEnd ? last : Math.min(last, Math.round(contentOffset.x / slideWidth));
          setShown(slide);
          if (!isByClock.current) setChosen(slide);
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
