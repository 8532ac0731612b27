import type { StoreKey } from '@/core/records/slot';
import { findSlot, type DeliverySlot, type DeliverySlotsConfig } from '@/state/delivery-slots';
import { ShipmentKeys, type Shipments } from '@/state/shipments';

import { DeliveryOptionKeys, findInSections, getSlotsToSelect, type DeliveryOptionKey } from './delivery-options';
import type { Delivery } from './delivery-sources';
import { createShipment, type SelectedSlots } from './shipments';

const { COMMON_OPTIONS, SPLIT_OPTIONS } = DeliveryOptionKeys;

export interface DeliveryChoice {
  option: DeliveryOptionKey;
  slots: SelectedSlots;
}

const firstSlot = (config: DeliverySlotsConfig, key: StoreKey): DeliverySlot | undefined => config.slots[key][0];

/** Returns the default slot that the server proposes, if one of `stores` offers it. */
function getSlotToPreSelect(
  { options, config }: Delivery,
  stores: readonly StoreKey[],
  option: DeliveryOptionKey,
): DeliverySlot | undefined {
  const slot = findInSections(getSlotsToSelect(config, stores, option, options.splitOptionsMap), config.configs.defaultSlot);
  return slot && findSlot(config, slot);
}

function getCommonSlot(delivery: Delivery): DeliverySlot | undefined {
  const { options, config } = delivery;
  const stores = options.commonOptions?.stores ?? [];
  const [only, ...others] = stores;
  if (only && !others.length && !options.commonOptions?.hasSlotSelection) return firstSlot(config, only);
  return getSlotToPreSelect(delivery, stores, COMMON_OPTIONS);
}

function getSplitSlots(delivery: Delivery): SelectedSlots['split'] {
  const slot = getSlotToPreSelect(delivery, delivery.options.splitOptions?.map(({ key }) => key) ?? [], SPLIT_OPTIONS);
  return slot ? { [slot.store]: slot } : {};
}

/** Returns the delivery option and the slots that are preselected. */
export const getInitialChoice = (delivery: Delivery): DeliveryChoice => ({
  option: delivery.options.commonOptions ? COMMON_OPTIONS : SPLIT_OPTIONS,
  slots: { common: getCommonSlot(delivery), split: getSplitSlots(delivery) },
});

/** Updates a selection to the current delivery options. Resets the selected option or a selected slot if it no longer exists. */
export function reconcileChoice(choice: DeliveryChoice, delivery: Delivery): DeliveryChoice {
  const { options, merged, config } = delivery;
  const initial = getInitialChoice(delivery);
  const isAvailable = choice.option === COMMON_OPTIONS ? options.commonOptions : merged.splitOptions;
  const { common, split } = choice.slots;
  const joined = merged.mergedConfig?.split.mergedStores ?? [];
  const remainingSlots = Object.entries(split).flatMap(([key, slot]) => {
    const latest = !joined.includes(key as StoreKey) && options.splitOptionsMap?.[key as StoreKey]?.length && findSlot(config, slot);
    return latest ? [[key, latest] as const] : [];
  });
  return {
    option: isAvailable ? choice.option : initial.option,
    slots: {
      common: (common && options.commonOptions?.stores.includes(common.store) && findSlot(config, common)) || initial.slots.common,
      split: { ...initial.slots.split, ...Object.fromEntries(remainingSlots) },
    },
  };
}

export const selectSlot = ({ option, slots }: DeliveryChoice, slot: DeliverySlot): DeliveryChoice => ({
  option,
  slots: option === COMMON_OPTIONS ? { ...slots, common: slot } : { ...slots, split: { ...slots.split, [slot.store]: slot } },
});

export function _missingSlotSelection({ option, slots }: DeliveryChoice, { merged }: Delivery): boolean {
  if (option === COMMON_OPTIONS) return !slots.common;
  return merged.splitOptions?.some(({ key, hasSlotSelection }) => hasSlotSelection && !slots.split[key]) ?? true;
}

/** Adds a slot for each store without a selected slot: the slot of the store that it is merged with, or else its own first slot. */
function completeSplit({ split }: SelectedSlots, { options, merged, config }: Delivery): SelectedSlots['split'] {
  const { mergedToStore, mergedStores = [] } = merged.mergedConfig?.split ?? {};
  const complete: Partial<Record<StoreKey, DeliverySlot | undefined>> = { ...split };
  for (const { key } of options.splitOptions ?? []) {
    if (complete[key]) continue;
    const joined = mergedToStore && mergedStores.includes(key) ? complete[mergedToStore] : undefined;
    complete[key] = joined ?? firstSlot(config, key);
  }
  return complete as SelectedSlots['split'];
}

/** Returns the slot name of each shipment that contains products, as the server formats it. */
export const getTimes = (choice: DeliveryChoice, delivery: Delivery): string[] =>
  Object.values(getShipments(choice, delivery, false)).flatMap(({ products, slot }) => (products.length && slot ? [slot.name] : []));

/** Returns the shipments of the selected delivery option, each with its items and its slot. Membership plans belong to no shipment. */
export function getShipments({ option, slots }: DeliveryChoice, delivery: Delivery, isMiniFactoryAsFactory: boolean): Shipments {
  const { options, config } = delivery;
  const deliveryData = option === SPLIT_OPTIONS ? { ...slots, split: completeSplit(slots, delivery) } : slots;
  const shipments = createShipment({ selectedDeliveryOption: option, deliveryData, deliveryOptions: options, isMiniFactoryAsFactory });
  const standard = shipments[ShipmentKeys.STANDARD];
  if (!standard?.slot) {
    shipments[ShipmentKeys.STANDARD] = { products: standard?.products ?? [], slot: config.slots.standard_store[0] };
  }
  const daily = options.commonOptions?.klvdShipment;
  if (daily && (option === COMMON_OPTIONS || !shipments[ShipmentKeys.KLVD]?.slot)) {
    shipments[ShipmentKeys.KLVD] = {
      products: daily.products.map(({ cart_item_id }) => ({ item_id: cart_item_id })),
      slot: config.slots.klvd_store[0],
    };
  }
  return shipments;
}
