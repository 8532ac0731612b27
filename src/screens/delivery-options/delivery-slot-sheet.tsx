/*
 * Shows the offered slots by day in a bottom sheet, as a list or as a grid depending on an
 * experiment. The sheet keeps no selection of its own: the slots and the marked slot come in as
 * props, and a tap goes out through the callbacks. Both layouts take the same props, so
 * `DeliverySlots` can swap them and limit how many days the first render has to draw.
 */
import { Fragment, useDeferredValue } from 'react';
import { PixelRatio, Pressable, StyleSheet, View, useWindowDimensions } from 'react-native';

import { Experiment } from '@/analytics/feature-flags';
import { AppStrings } from '@/core/app-strings';
import { BorderRadius, FontWeights, LIST_ITEM_HEIGHT, ListItem, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { AppSheet } from '@/design-system/app-sheet';
import { useBottomInset } from '@/design-system/bottom-inset';
import { formattedTime, type SlotSection, type TimedSlot } from '@/features/checkout/slot-texts';
import type { DeliverySlot } from '@/state/delivery-slots';

const { SELECT_DELIVERY_SLOT, SELECT_SLOT } = AppStrings.deliveryOption;
const LIST_SNAP_POINTS = ['90%'];
/**
 * The grid puts two or three slots in a row, so a day needs fewer rows than in the list.
 */
const GRID_SNAP_POINTS = ['75%', '90%'];
/** Window width in physical pixels above which three columns fit. */
const WIDE_WINDOW = 960;
/** Number of days rendered first, so that the sheet opens quickly. The other days follow in a deferred render. */
const FIRST_DAYS = 2;

/**
 * Shared by the list and the grid. A change here affects both, because one of them is picked at
 * run time and gets these props unchanged except for a shortened `slots`.
 */
interface SlotsProps {
  slots: SlotSection[];
  selectedSlot: DeliverySlot | undefined;
  onSlotPress: (slot: TimedSlot) => void;
}

/**
 * Compares the store as well as the value, so slots of two stores with equal values stay distinct.
 * If nothing is selected, the first comparison fails and `selected.store` isn't read.
 */
const isSame = (slot: DeliverySlot, selected: DeliverySlot | undefined): boolean =>
  slot.value === selected?.value && slot.store === selected.store;

/**
 * Draws one band per day with its slots below. `dayWithMonth` is the key, so it must be unique
 * among the sections, as `slot.name` must be within a day. Separators go between rows only: with
 * three slots, the rows at index 0 and 1 get one and the last row doesn't.
 */
function SlotList({ slots, selectedSlot, onSlotPress }: SlotsProps) {
  return slots.map(({ day, dayWithMonth, data }) => (
    <View key={dayWithMonth}>
      <Text accessibilityRole="header" style={styles.band}>
        {`${dayWithMonth}  `}
        <Text style={styles.day}>{day.toUpperCase()}</Text>
      </Text>
      {data.map((slot, index) => (
        <Fragment key={slot.name}>
          <View style={[styles.slot, isSame(slot, selectedSlot) && styles.marked]}>
            <ListItem
              iconName="alarm-outline"
              title={slot.time}
              textContainerStyle={styles.slotText}
              aria-selected={isSame(slot, selectedSlot)}
              onPress={() => onSlotPress(slot)}
              testID={`deliverySlot-${slot.name}`}
            />
          </View>
          {index < data.length - 1 && <View style={styles.separator} />}
        </Fragment>
      ))}
    </View>
  ));
}

function SlotGrid({ slots, selectedSlot, onSlotPress }: SlotsProps) {
  // The hook re-renders the grid when the window size changes, for example on rotation, so the
  // column count follows.
  const { width } = useWindowDimensions();
  // Converts the width to physical pixels first. A window 360 wide with a pixel ratio of 3 has
  // 1080 pixels and gets three columns; 375 with a ratio of 2 has 750 and gets two. Exactly 960
  // still gives two.
  const columns = width * PixelRatio.get() > WIDE_WINDOW ? 3 : 2;
  // Each cell takes an equal share of the row, 50% or a third. The gap is padding inside that
  // share; as a margin it would add to the width and push the last cell to the next row.
  return slots.map(({ day, dayWithMonth, dateWithMonth, data }) => (
    <View key={dayWithMonth}>
      <Text accessibilityRole="header" style={styles.gridHeading}>
        <Text style={styles.gridDay}>{`${day}, `}</Text>
        {dateWithMonth}
      </Text>
      <View style={styles.grid}>
        {data.map((slot) => (
          <View key={slot.name} style={[styles.cellPlace, { width: `${100 / columns}%` }]}>
            <Pressable
              accessibilityRole="button"
              aria-selected={isSame(slot, selectedSlot)}
              onPress={() => onSlotPress(slot)}
              style={[styles.cell, isSame(slot, selectedSlot) && styles.marked]}
              testID={`deliverySlot-${slot.name}`}
            >
              <Text style={styles.cellText}>{formattedTime(slot.time)}</Text>
            </Pressable>
          </View>
        ))}
      </View>
    </View>
  ));
}

function DeliverySlots({ isGrid, ...props }: SlotsProps & { isGrid: boolean }) {
  // The first render uses `FIRST_DAYS`, then React renders again with the real count. With seven
  // days, `slice` gives two and then all seven; with one day, it gives that day both times. The
  // component unmounts when `slots` becomes null, so the next opening starts with the short list
  // again.
  const days = useDeferredValue(props.slots.length, FIRST_DAYS);
  const Days = isGrid ? SlotGrid : SlotList;
  // `slots` must come after the spread, or the full list in `props` would replace the shortened
  // one.
  return <Days {...props} slots={props.slots.slice(0, days)} />;
}

interface Props {
  /** The sheet is open unless this is null. */
  slots: SlotSection[] | null;
  selectedSlot: DeliverySlot | undefined;
  onSelectSlot: (slot: DeliverySlot) => void;
  /**
   * Called when the sheet is dismissed and also after a slot is selected, so it must not discard
   * the selection.
   */
  onClose: () => void;
}

/** Bottom sheet with the available delivery slots. A tap selects a slot and closes the sheet. */
export function DeliverySlotSheet({ slots, selectedSlot, onSelectSlot, onClose }: Props) {
  const bottomInset = useBottomInset();
  // Decides the layout, the snap points, the heading and the padding together, so they have to
  // change as a set.
  const isGrid = Experiment.deliverySlotGrid.isNewVariant();
  const select = (slot: TimedSlot) => {
    onSelectSlot(slot);
    onClose();
  };
  // The sheet stays mounted while closed and gets `isOpen` as false. The slots are left out then,
  // because there is nothing to lay out.
  return (
    <AppSheet
      isOpen={slots !== null}
      onClose={onClose}
      snapPoints={isGrid ? GRID_SNAP_POINTS : LIST_SNAP_POINTS}
      dimsByHeight
      header={
        <Text accessibilityRole="header" style={styles.title}>
          {isGrid ? SELECT_SLOT : SELECT_DELIVERY_SLOT}
        </Text>
      }
    >
      <View style={{ padding: isGrid ? ScreenSpacing.SMALL : ScreenSpacing.DEFAULT, marginBottom: bottomInset + ScreenSpacing.DEFAULT }}>
        {slots && <DeliverySlots isGrid={isGrid} slots={slots} selectedSlot={selectedSlot} onSlotPress={select} />}
      </View>
    </AppSheet>
  );
}

/**
 * `slot` has a transparent border as wide as the one in `marked`, so selecting a row in the list
 * colors the border without moving the text. `marked` must come later in the style array to win.
 */
const styles = StyleSheet.create({
  title: {
    ...typography.title.bold,
    padding: ScreenSpacing.DEFAULT,
    borderBottomWidth: 1,
    borderBottomColor: colors.gray.extraLight,
  },
  band: { ...typography.subtitle.default, padding: 12, backgroundColor: colors.background.light },
  day: { color: colors.accent.primary },
  slot: { paddingHorizontal: 12, borderWidth: 2, borderColor: 'transparent', borderRadius: BorderRadius.LARGE },
  // Lets a row grow if its text is large and needs several lines.
  slotText: { height: 'auto', minHeight: LIST_ITEM_HEIGHT },
  marked: { borderWidth: 2, borderColor: colors.accent.primary },
  separator: { height: 1, backgroundColor: colors.line.light },
  gridHeading: { ...typography.body.default, margin: 8 },
  gridDay: { fontWeight: FontWeights.BOLD },
  grid: { flexDirection: 'row', flexWrap: 'wrap', marginBottom: 8 },
  cellPlace: { padding: 6 },
  cell: {
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.gray.extraLight,
    borderRadius: BorderRadius.LARGE,
  },
  cellText: { ...typography.body.small, fontSize: 11, fontWeight: FontWeights.MEDIUM, textAlign: 'center' },
});
