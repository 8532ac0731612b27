/*
 * Draws a centred row of dots, one for each slide, and reports a press on a dot by its position.
 * It keeps no state: the parent passes the active position and has to update it after a press. A
 * dot is only 5 high, so `hitSlop` asks for 20 more above and below.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import {
  CAROUSEL_DOTS_ACTIVE_BG_COLOR,
  CAROUSEL_DOTS_BG_COLOR,
  CAROUSEL_DOTS_BORDER_RADIUS,
  CAROUSEL_DOTS_HEIGHT,
  CAROUSEL_DOTS_WIDTH,
  SPACE_BETWEEN_DOTS,
} from './carousel-constants';

interface PaginationDotsProps {
  count: number;
  /**
   * Counts from 0, unlike the accessibility label: with 5 dots, position 1 is announced as "2 /
   * 5".
   */
  activeDotNumber: number;
  /**
   * Also called for the dot that is already active.
   */
  handleDotPress: (position: number) => void;
  /** Gap between two dots. */
  space?: number;
}

export function PaginationDots({ count, activeDotNumber, handleDotPress, space = SPACE_BETWEEN_DOTS }: PaginationDotsProps) {
  return (
    <View style={styles.row}>
      {Array.from({ length: count }, (_, position) => (
        <Pressable
          key={position}
          accessibilityRole="button"
          accessibilityLabel={`${position + 1} / ${count}`}
          aria-selected={position === activeDotNumber}
          hitSlop={{ top: 20, bottom: 20 }}
          onPress={() => handleDotPress(position)}
          style={[styles.dot, { marginLeft: space }, position === activeDotNumber && styles.active]}
          testID="paginationDot"
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center' },
  dot: {
    width: CAROUSEL_DOTS_WIDTH,
    height: CAROUSEL_DOTS_HEIGHT,
    borderRadius: CAROUSEL_DOTS_BORDER_RADIUS,
    backgroundColor: CAROUSEL_DOTS_BG_COLOR,
  },
  active: { backgroundColor: CAROUSEL_DOTS_ACTIVE_BG_COLOR },
});
