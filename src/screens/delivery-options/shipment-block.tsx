/*
 * Renders one shipment inside an option card: an optional heading, an optional button for the
 * delivery slot, and the first products. It holds no state; the slot sheet, the full product list
 * and the product description are opened by the callbacks it gets. The parts left out depend on
 * the props: no title means no heading, and no `choice` means no slot button.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { ShipmentItem } from '@/components/delivery/shipment-item';
import { AppStrings } from '@/core/app-strings';
import type { CartItemModel } from '@/core/records/cart';
import type { Id } from '@/core/records/server-values';
import { BorderRadius, FontWeights, Icon, IconSizes, Text, colors, typography } from '@/design-system';

const { SELECT_DELIVERY_SLOT, VIEW_ALL_ITEMS } = AppStrings.deliveryOption;
/** Number of products shown before the customer opens the full list. */
const SHOWN_ITEMS = 2;

interface DropDownProps {
  /**
   * The name of the slot. If it is undefined or empty, the button shows the prompt and keeps its
   * plain background.
   */
  selectedSlot?: string;
  onPress: () => void;
  testID: string;
}

/**
 * Uses `||` for the text, so an empty name falls back to the prompt too, in line with the
 * `Boolean` check for the background.
 */
function DeliveryOptionDropDown({ selectedSlot, onPress, testID }: DropDownProps) {
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={[styles.dropDown, Boolean(selectedSlot) && styles.selected]}
      testID={testID}
    >
      <Text style={styles.slot}>{selectedSlot || SELECT_DELIVERY_SLOT}</Text>
      <Icon name="chevron-down-outline" size={IconSizes.MEDIUM} color={colors.neutral.black} />
    </Pressable>
  );
}

interface Props {
  /** For example "Shipment 1:". An empty title also hides the subtitle. */
  title: string;
  /**
   * Shown beside the title, and left out if empty.
   */
  subtitle?: string;
  items: readonly CartItemModel[];
  /**
   * Used here only to build the test ID of the slot button. It isn't displayed; the cards pass the
   * same text as `subtitle` for that.
   */
  label?: string;
  /** The selected delivery slot, and the function that opens the slot sheet. Undefined if the customer can't select a slot. */
  choice?: { selectedSlot?: string; onPress: () => void };
  /**
   * Receives all items of the shipment, including those already shown in the block.
   */
  onShowAll: (items: readonly CartItemModel[]) => void;
  onProductPress: (productId: Id) => void;
}

/** One shipment: its delivery slot and its products. */
export function ShipmentBlock({ title, subtitle, items, label = '', choice, onShowAll, onProductPress }: Props) {
  // With five items, the block shows two and the link to the rest; with exactly two, it shows both
  // and no link. The row key is the cart item's id, while a tap reports the product's `entity_id`.
  return (
    <View>
      {title !== '' && (
        <View style={styles.heading}>
          <Text style={styles.title}>{title}</Text>
          {subtitle ? <Text style={styles.subtitle}>{subtitle}</Text> : null}
        </View>
      )}
      {choice && <DeliveryOptionDropDown {...choice} testID={`deliverySlot-${label}`} />}
      {items.slice(0, SHOWN_ITEMS).map(({ cart_item_id, entity_id, icon, name }) => (
        <ShipmentItem key={cart_item_id} imageURI={icon} title={name} numberOfLines={2} productID={entity_id} onPress={onProductPress} />
      ))}
      {items.length > SHOWN_ITEMS && (
        <Pressable accessibilityRole="button" hitSlop={12} onPress={() => onShowAll(items)} style={styles.link} testID="shipmentItemPopup">
          <Text style={styles.linkText}>{VIEW_ALL_ITEMS}</Text>
        </Pressable>
      )}
    </View>
  );
}

/**
 * In a heading, `title` keeps its width and `subtitle` shrinks and wraps. `dropDown` has a minimum
 * height instead of a fixed one, so a long slot name can take several lines.
 */
const styles = StyleSheet.create({
  heading: { flexDirection: 'row', gap: 4 },
  title: { ...typography.body.default, flexShrink: 0, maxWidth: '100%', fontWeight: FontWeights.BOLD, color: colors.neutral.black },
  subtitle: { ...typography.body.default, width: '70%', flexShrink: 1, fontWeight: FontWeights.MEDIUM, color: colors.gray.mediumDark },
  dropDown: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginTop: 8,
    padding: 10,
    borderWidth: 1,
    borderColor: colors.gray.extraLight,
    borderRadius: BorderRadius.LARGE,
  },
  selected: { backgroundColor: colors.background.lightGreen },
  slot: { ...typography.body.default, flexShrink: 1, fontWeight: FontWeights.BOLD, color: colors.neutral.black },
  link: { alignSelf: 'flex-end', marginTop: 16 },
  linkText: { ...typography.body.default, fontWeight: FontWeights.MEDIUM, color: colors.accent.secondary },
});
