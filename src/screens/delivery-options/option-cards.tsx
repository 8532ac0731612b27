/*
 * Turns the delivery computed from the cart into the heading and the two option cards of the
 * screen. `options.commonOptions` feeds the common card and `merged.splitOptions` feeds the split
 * card; a card renders nothing if its source is missing. If both exist, the customer can choose
 * between them, and if only one does, its card is shown without a name and can't be selected. Both
 * cards build their content from `ShipmentBlock`, and taps go back to the screen through the
 * callbacks.
 */
import { AppStrings } from '@/core/app-strings';
import type { CartItemModel } from '@/core/records/cart';
import type { Id } from '@/core/records/server-values';
import { StoreKeys, type StoreKey } from '@/core/records/slot';
import type { DeliveryChoice } from '@/features/checkout/delivery-choice';
import { DeliveryOptionKeys, type DeliveryOptionKey } from '@/features/checkout/delivery-options';
import type { Delivery } from '@/features/checkout/delivery-sources';

import { DeliveryOption } from './delivery-option';
import { ShipmentBlock } from './shipment-block';

const { COMMON_OPTIONS, SPLIT_OPTIONS } = DeliveryOptionKeys;
const { GET_ALL_ITEMS_TOGETHER, STANDARD_DELIVERY, FASTER_DELIVERY, SELECT_DELIVERY_OPTION } = AppStrings.deliveryOption;

interface Props {
  delivery: Delivery;
  choice: DeliveryChoice;
  onDeliveryOptionPress: (option: DeliveryOptionKey) => void;
  /**
   * Gets the stores whose slots the sheet should offer: all stores of the common option, or just
   * the key of one split shipment.
   */
  onSlotPress: (stores: readonly StoreKey[]) => void;
  onShowAll: (items: readonly CartItemModel[]) => void;
  onProductPress: (productId: Id) => void;
}

/**
 * Undefined, an empty list and a list with a second store all give false.
 */
const isOnly = (stores: readonly StoreKey[] | undefined, key: StoreKey): boolean => stores?.length === 1 && stores[0] === key;

/** Returns whether `commonOptions` has two shipments: one from the KLV Daily store, and one with all other items. */
const hasTwoShipments = ({ options: { commonOptions } }: Delivery): boolean =>
  Boolean(commonOptions?.klvdShipment) && !isOnly(commonOptions?.stores, StoreKeys.KLVD_STORE);

/**
 * The order of the checks matters. If both options exist, the customer is asked to select one,
 * whatever the shipment counts are. Next comes the common option with its two shipments. Only then
 * does the split option count: three shipments give "Items will arrive in 3 shipments", while a
 * single one gives an empty title.
 */
export function getTitle(delivery: Delivery, { option }: DeliveryChoice): string {
  const { options, merged } = delivery;
  const count = merged.splitOptions?.length ?? 0;
  if (options.commonOptions && merged.splitOptions) return SELECT_DELIVERY_OPTION;
  if (hasTwoShipments(delivery)) return 'Items will arrive in 2 shipments';
  return option === SPLIT_OPTIONS && count > 1 ? `Items will arrive in ${count} shipments` : '';
}

/** Delivery option with a single shipment, or with two if the KLV Daily store delivers some of the items. */
export function CommonCard({ delivery, choice, onDeliveryOptionPress, onSlotPress, ...blocks }: Props) {
  const { options, merged } = delivery;
  const common = options.commonOptions;
  if (!common) return null;
  const { stores, hasSlotSelection, products, label, klvdShipment } = common;
  // Stays false if the KLV Daily store is the only store, even with a `klvdShipment`. The blocks
  // then get a "Get" title instead of a shipment number.
  const isSplit = hasTwoShipments(delivery);
  const optionName = klvdShipment ? STANDARD_DELIVERY : GET_ALL_ITEMS_TOGETHER;
  // With only one of these stores, the card can't be selected even if split shipments exist.
  const isExpressOrDailyOnly = isOnly(stores, StoreKeys.EXPRESS_STORE) || isOnly(stores, StoreKeys.KLVD_STORE);
  // The first block has three title forms: numbered if there are two shipments, empty if the
  // customer picks a slot, and otherwise "Get" with the label. The second block gets no `choice`,
  // so it never shows a slot button.
  return (
    <DeliveryOption
      id={COMMON_OPTIONS}
      selectedId={choice.option}
      onDeliveryOptionPress={onDeliveryOptionPress}
      optionName={merged.splitOptions?.length ? optionName : ''}
      numberOfShipment={isSplit ? 2 : 1}
      disableSelection={!merged.splitOptions || isExpressOrDailyOnly}
    >
      <ShipmentBlock
        title={isSplit ? 'Shipment 1:' : hasSlotSelection ? '' : `Get ${label ?? ''}`}
        subtitle={isSplit ? label : undefined}
        items={products}
        label={label}
        choice={hasSlotSelection ? { selectedSlot: choice.slots.common?.name, onPress: () => onSlotPress(stores) } : undefined}
        {...blocks}
      />
      {klvdShipment && (
        <ShipmentBlock
          title={isSplit ? 'Shipment 2:' : `Get ${klvdShipment.label}`}
          subtitle={isSplit ? klvdShipment.label : undefined}
          items={klvdShipment.products}
          label={klvdShipment.label}
          {...blocks}
        />
      )}
    </DeliveryOption>
  );
}

/** Delivery option where each item comes from the fastest store that has it, usually in several shipments. */
export function SplitCard({ delivery, choice, onDeliveryOptionPress, onSlotPress, ...blocks }: Props) {
  const { options, merged } = delivery;
  const shipments = merged.splitOptions;
  // Only a missing list hides the card.
  if (!shipments) return null;
  // Slots are stored per shipment key, so each block reads its own entry and passes only its own
  // key to the sheet. With two shipments, the titles are "Shipment 1 :" and "Shipment 2 :". A
  // single shipment gets an empty title, which also hides its label.
  return (
    <DeliveryOption
      id={SPLIT_OPTIONS}
      selectedId={choice.option}
      onDeliveryOptionPress={onDeliveryOptionPress}
      optionName={options.commonOptions ? FASTER_DELIVERY : ''}
      numberOfShipment={shipments.length}
      disableSelection={!options.commonOptions}
    >
      {shipments.map(({ key, products, label, hasSlotSelection }, index) => (
        <ShipmentBlock
          key={key}
          title={shipments.length > 1 ? `Shipment ${index + 1} :` : ''}
          subtitle={label}
          items={products}
          label={label}
          choice={hasSlotSelection ? { selectedSlot: choice.slots.split[key]?.name, onPress: () => onSlotPress([key]) } : undefined}
          {...blocks}
        />
      ))}
    </DeliveryOption>
  );
}
