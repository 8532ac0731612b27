import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';

import { PaginationDots } from '@/components/carousel/pagination-dots';
import { BorderRadius, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import { useLatestCallback } from '@/design-system/use-latest-callback';
import type { RiderInfo } from '@/state/rider-location';

interface Props {
  notifications: NonNullable<RiderInfo['notify']>;
  /**
   * Delay between two messages, in milliseconds. Without it, the messages don't scroll automatically. It has to be shorter than the
   * polling interval, because each response restarts the timer.
   */
  autoScrollTime?: number;
}

/** Carousel with messages about the delivery. */
export function MapNotificationsCarousel({ notifications, autoScrollTime }: Props) {
  // Skip notifications without a message. They would add empty pages.
  const pages = notifications.filter(({ message }) => message);
  const count = pages.length;
  const scroller = useRef<ScrollView>(null);
  const [width, setWidth] = useState(0);
  const [selected, setCurrent] = useState(0);
  const current = Math.min(selected, Math.max(0, count - 1));
  const [isDragged, setDragged] = useState(false);

  function show(page: number): void {
    setCurrent(page);
    scroller.current?.scrollTo({ x: page * width, animated: true });
  }
  const navigation = useNavigation();
  const showNext = useLatestCallback(() => {
    // On the web, the list can't scroll while another screen covers it, so its dots would show the wrong page.
    if (navigation.isFocused()) show((current + 1) % count);
  });
  const isMoving = count > 1 && !isDragged;
  // Each response brings a new list of notifications. Restart the timer then, so that the customer has time to read a new message.
  useEffect(() => {
    if (!isMoving || !autoScrollTime) return undefined;
    const timer = setInterval(showNext, autoScrollTime);
    return () => clearInterval(timer);
  }, [isMoving, autoScrollTime, notifications, showNext]);

  function handleScrollEnd({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>): void {
    setDragged(false);
    setCurrent(Math.min(count - 1, Math.max(0, Math.round(nativeEvent.contentOffset.x / (width || 1)))));
  }

  if (!count) return null;
  return (
    <View onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width - 10)} style={styles.box}>
      <ScrollView
        ref={scroller}
        horizontal
        pagingEnabled
        bounces={false}
        showsHorizontalScrollIndicator={false}
        onScrollBeginDrag={() => setDragged(true)}
        onScrollEndDrag={handleScrollEnd}
        onMomentumScrollEnd={handleScrollEnd}
      >
        {pages.map(({ icon, message }, index) => (
          <View key={index} style={[styles.page, { width }]}>
            {icon && <Image source={{ uri: icon }} contentFit="contain" style={styles.icon} />}
            <Text style={styles.text}>{message}</Text>
          </View>
        ))}
      </ScrollView>
      {count > 1 && (
        <View style={styles.dots}>
          <PaginationDots space={4} count={count} activeDotNumber={current} handleDotPress={show} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    padding: 4,
    borderWidth: 1,
    borderColor: colors.tracking.border,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.tracking.panel,
  },
  page: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 4 },
  icon: { width: '10%', aspectRatio: 1 },
  text: { ...typography.body.small, flex: 1, lineHeight: 16, color: colors.neutral.black },
  dots: { marginTop: 4, marginBottom: 6 },
});
