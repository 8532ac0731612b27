/*
 * Keeps what the customer tapped in state and derives the valid selection from it on render, so
 * new delivery data needs no effect to repair the state. Functions that may run after a request
 * read `deliveryAtom` directly, because their closure still holds the delivery of an earlier
 * render.
 */
import { useRoute } from '@react-navigation/native';
import { useMemo, useState } from 'react';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import type { StoreKey } from '@/core/records/slot';
import { showErrorToast } from '@/design-system/toasts';
import { selectSlot, getInitialChoice, reconcileChoice, type DeliveryChoice } from '@/features/checkout/delivery-choice';
import { DeliveryOptionKeys, getSlotsToSelect, type DeliveryOptionKey } from '@/features/checkout/delivery-options';
import { deliveryAtom, useDelivery } from '@/features/checkout/delivery-sources';
import type { SlotSection } from '@/features/checkout/slot-texts';
import type { DeliverySlot } from '@/state/delivery-slots';

/**
 * A snapshot taken when the sheet opens. Later slot data doesn't change a sheet that is already
 * open.
 */
interface OfferedSlots {
  sections: SlotSection[];
  selected: DeliverySlot | undefined;
}

/** Holds the selected delivery option and slots. Resets a selection that no longer exists. */
export function useDeliveryChoice() {
  const { name: route } = useRoute();
  const delivery = useDelivery();
  // The initializer runs on the first render only. Later deliveries take effect through
  // `reconcileChoice` below.
  const [storedChoice, setStoredChoice] = useState<DeliveryChoice>(() => getInitialChoice(delivery));
  const choice = useMemo(() => reconcileChoice(storedChoice, delivery), [storedChoice, delivery]);
  const [offeredSlots, setOfferedSlots] = useState<OfferedSlots | null>(null);
  /** Returns the selection for the latest server response, even if the screen has not re-rendered with it yet. */
  const getChoice = () => reconcileChoice(choice, store.get(deliveryAtom));

  return {
    delivery,
    choice,
    offeredSlots,
    getChoice,
    // Starts from the reconciled `choice`, not from `storedChoice`, so a selection that was
    // dropped doesn't return with the next tap.
    selectOption: (option: DeliveryOptionKey) => setStoredChoice({ ...choice, option }),
    /** Selects the default option again. Called when the customer taps the button to change the address. */
    resetOption: () => setStoredChoice({ ...choice, option: getInitialChoice(delivery).option }),
    selectDeliverySlot(slot: DeliverySlot): void {
      setStoredChoice(selectSlot(choice, slot));
      AdjustAnalytics.trackSelectDeliverySlot({ slot, route });
    },
    showDeliverySlots(stores: readonly StoreKey[]): void {
      const { config, options } = store.get(deliveryAtom);
      const { option, slots } = getChoice();
      const [first] = stores;
      // The common option has one slot for all its stores, while the split option has one per
      // store, looked up by the first key. An empty `stores` gives no selected slot.
      const selected = option === DeliveryOptionKeys.COMMON_OPTIONS ? slots.common : first && slots.split[first];
      const sections = getSlotsToSelect(config, stores, option, options.splitOptionsMap);
      // Setting the state opens the sheet, so an empty result shows a toast instead of an empty
      // sheet.
      if (sections.length) setOfferedSlots({ sections, selected });
      else showErrorToast({ message: AppStrings.deliveryOption.NO_DELIVERY_SLOTS_AVAILABLE });
    },
    closeDeliverySlotSheet: () => setOfferedSlots(null),
  };
}
