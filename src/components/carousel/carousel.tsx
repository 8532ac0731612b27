import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useRef, useState, type ReactElement } from 'react';
import { FlatList, Platform, StyleSheet, View } from 'react-native';

import { useLatestCallback } from '@/design-system/use-latest-callback';

import { DEFAULT_AUTO_INTERVAL_TIME, PAGE_WIDTH } from './carousel-constants';
import { PaginationDots } from './pagination-dots';

/** Height of the row of pagination dots, which overlaps the lower end of the slides. */
const DOTS_OVERLAP = 28;

export interface CarouselProps<Item> {
  data: readonly Item[];
  renderItem: (slide: { item: Item; index: number }) => ReactElement | null;
  keyExtractor: (item: Item, index: number) => string;
  /** Distance from the start of one slide to the start of the next, including the gap. */
  slideWidth?: number;
  autoScroll?: boolean;
  autoIntervalTime?: number;
  /** If true, `autoScroll` shows all slides in turn, then starts again. If false, it only scrolls back to the first slide. */
  loop?: boolean;
  indicator?: boolean;
  /** True if the carousel stops exactly at a slide after a swipe. */
  snapScroll?: boolean;
  /** True if the list scrolls page by page (`pagingEnabled`). */
  snapToStart?: boolean;
}

/** Horizontal carousel that customers swipe. With `autoScroll`, it also scrolls automatically. */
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
  const [isDragged, setDragged] = useState(false);
  const isSwiped = useRef(false);
  const timer = useRef<ReturnType<typeof setInterval>>(undefined);
  const navigation = useNavigation();
  const last = data.length - 1;

  const scrollTo = useCallback(
    (index: number) => {
      isSwiped.current = false;
      list.current?.scrollToOffset({ offset: index * slideWidth, animated: true });
    },
    [slideWidth],
  );

  const handleDragStart = () => {
    isSwiped.current = true;
    setDragged(true);
  };
  const handleDragEnd = () => setDragged(false);
  // Don't scroll while another screen covers the carousel. Each slide re-renders the list, which costs battery.
  const showNext = useLatestCallback(() => {
    if (navigation.isFocused()) scrollTo(loop && shown < last ? shown + 1 : 0);
  });
  const startTimer = useLatestCallback(() => {
    clearInterval(timer.current);
    if (autoScroll && !isDragged && last > 0) timer.current = setInterval(showNext, autoIntervalTime);
  });
  useEffect(() => {
    startTimer();
    return () => clearInterval(timer.current);
  }, [autoScroll, isDragged, last, autoIntervalTime, startTimer]);

  const batch = Math.max(1, Math.ceil(data.length / 3));
  return (
    // On the web, a FlatList has no drag events, so use touch events instead.
    <View {...(Platform.OS === 'web' && { onTouchMove: handleDragStart, onTouchEnd: handleDragEnd, onTouchCancel: handleDragEnd })}>
      <FlatList
        ref={list}
        horizontal
        data={data}
        renderItem={renderItem}
        keyExtractor={keyExtractor}
        // Reserves the width of slides that are not rendered yet. Otherwise, a tap on a distant dot would not scroll far enough.
        getItemLayout={(_, index) => ({ index, length: slideWidth, offset: index * slideWidth })}
        initialNumToRender={batch}
        maxToRenderPerBatch={batch}
        bounces={false}
        showsHorizontalScrollIndicator={false}
        // On the web, `pagingEnabled` snaps to each slide, whatever its width.
        pagingEnabled={snapToStart || (snapScroll && Platform.OS === 'web')}
        snapToInterval={snapScroll && Platform.OS !== 'web' ? slideWidth : undefined}
        disableIntervalMomentum={snapToStart}
        decelerationRate={snapScroll ? 'fast' : 'normal'}
        scrollEventThrottle={100}
        onScrollBeginDrag={handleDragStart}
        onScrollEndDrag={handleDragEnd}
        onScroll={({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }) => {
          // On the web, the last scroll event may arrive when another screen already covers the list. The event then has a width of 0.
          if (!layoutMeasurement.width) return;
          const isAtEnd = contentOffset.x + layoutMeasurement.width >= contentSize.width - 1;
          setShown(isAtEnd ? last : Math.min(last, Math.round(contentOffset.x / slideWidth)));
          // After a swipe, restart the timer, so that the new slide stays for its full time.
          if (isSwiped.current) startTimer();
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
