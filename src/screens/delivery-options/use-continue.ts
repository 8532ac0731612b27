/*
 * Runs the way from the Continue button to the review. `checkAndProceed` goes through the address,
 * the refreshed slots, the slot selection and the pin in that order, and stops at the first one
 * that needs the customer. `proceedToReview` then saves the choice and navigates, or keeps an
 * error message in `rejection` for the popup. Because requests take time, the selection is read
 * again after them, and the focus is checked before a screen is opened.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { Analytics } from '@/analytics/analytics';
import { useCheckoutSteps } from '@/components/checkout/use-checkout-steps';
import { useAbortOnLeave } from '@/components/checkout/use-abort-on-leave';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { logSentry } from '@/core/crash-log';
import { GlobalError } from '@/core/errors';
import type { AddressModel } from '@/core/records/address';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { useOneAtATime } from '@/design-system/use-one-at-a-time';
import { refetchAndCheckCart } from '@/features/checkout/cart-check';
import { needsPin, suggestPin } from '@/features/checkout/confirm-address';
import { _missingSlotSelection, getTimes, type DeliveryChoice } from '@/features/checkout/delivery-choice';
import { DeliveryOptionKeys } from '@/features/checkout/delivery-options';
import { deliveryAtom, type Delivery } from '@/features/checkout/delivery-sources';
import { runAbortableWithLoader } from '@/features/checkout/run-abortable';
import { saveDeliveryChoice } from '@/features/checkout/save-choice';
import { showNewDeliveryTimes } from '@/features/checkout/changed-delivery-times';
import { orderAddressAtom } from '@/state/addresses';
import { cartReadAtom } from '@/state/cart';
import { areSlotsLoaded } from '@/state/delivery-slots';
import { getIsGeolocationOnboardingActive } from '@/state/onboarding-config';

import { useMissingPinMap } from './use-missing-pin-map';

const SCREEN_NAME = 'DeliveryOptionsScreen';

interface Options {
  /**
   * The selection as last rendered, which is what the customer agreed to by tapping.
   */
  choice: DeliveryChoice;
  /**
   * The same selection reconciled with the newest delivery data, which can differ after a refresh.
   */
  getChoice: () => DeliveryChoice;
  /**
   * Must resolve to false if continuing makes no sense. The flow then ends without a further
   * message from here.
   */
  syncAddress: () => Promise<boolean>;
  /** Called if the order has no delivery address. */
  selectAddress: () => void;
}

/**
 * Compares the serialized text, so the order of the keys counts, and a key set to undefined equals
 * a missing key.
 */
const isSameChoice = (one: DeliveryChoice, other: DeliveryChoice): boolean => JSON.stringify(one) === JSON.stringify(other);

/**
 * The toast appears in each case. The log entry is written only if the split option is selected
 * although no split shipments exist, a state in which no card offers the missing slot.
 */
function reportMissingSlot({ option }: DeliveryChoice, { merged }: Delivery): void {
  showErrorToast({ message: AppStrings.deliveryOption.SELECT_DELIVERY_SLOT });
  if (option === DeliveryOptionKeys.COMMON_OPTIONS || merged.splitOptions) return;
  logSentry({ message: 'Missing Split option', level: 'error', extra: { products: store.get(cartReadAtom)?.products } });
}

/** Returns `proceed`, which saves the selected delivery and opens the review. */
export function useContinue({ choice, getChoice, syncAddress, selectAddress }: Options) {
  const navigation = useNavigation();
  const { openNextStep } = useCheckoutSteps();
  const runUntilLeave = useAbortOnLeave('DeliveryOptions');
  // `proceedToReview` is a function declaration and therefore hoisted, so it can be passed here
  // before its definition.
  const { map, askForMissingPin, closeMap } = useMissingPinMap(proceedToReview);
  const [rejection, setRejection] = useState<string | null>(null);

  // `getChoice` is called when the save starts, so the saved selection is reconciled with the
  // delivery data of that moment.
  async function proceedToReview(): Promise<void> {
    const [error] = await to(runUntilLeave((signal) => runAbortableWithLoader(signal, (run) => saveDeliveryChoice(run, getChoice()))));
    // Don't open the review if the customer has left this screen in the meantime.
    if (!error && navigation.isFocused()) navigation.navigate('Review');
    // A GlobalError is shown in its own popup.
    if (error && !(error instanceof GlobalError)) setRejection(error.message || AppStrings.errors.SOMETHING_WENT_WRONG);
  }

  /** Closes the error popup. If the server has rejected the selection, refetches the slots, or opens the cart if it has a problem. */
  async function closeRejection(): Promise<void> {
    setRejection(null);
    // If the slots are still loaded, closing the popup is enough and nothing is fetched.
    if (areSlotsLoaded() || !navigation.isFocused()) return;
    // The slots are refetched only after the cart passes its check. The focus is checked once more
    // before the cart opens, because the customer may have left during the request.
    if (await runWithLoader(refetchAndCheckCart)) await syncAddress();
    else if (navigation.isFocused()) openNextStep({ status: 'cartProblem' });
  }

  /** Opens the map to add or correct the pin, which riders need to find the address. */
  async function openPinMap(address: AddressModel): Promise<void> {
    showErrorToast({ message: AppStrings.address.CONFIRM_GEOLOCATION });
    Analytics.onboarding.checkout.trackCheckoutAddressConfirmFail({ address, reason: 'no_geolocation' });
    const proposal = await suggestPin(address, SCREEN_NAME);
    // Without a proposed pin, the form has nothing to start from, so the customer stays here with
    // the toast already shown.
    if (!proposal) {
      const extra = { addressId: address.entity_id };
      return logSentry({ message: 'Failed to add centroid in DeliveryOptionsScreen proceed', level: 'warning', extra });
    }
    if (navigation.isFocused()) navigation.navigate('AddressFormWithMapScreen', { address: proposal, isEdit: true });
  }

  async function checkAndProceed(): Promise<void> {
    const address = store.get(orderAddressAtom);
    if (!address) return selectAddress();
    if (!(await syncAddress())) return;
    // Has to be read after `syncAddress`, which may have brought other slots.
    const latest = getChoice();
    const delivery = store.get(deliveryAtom);
    // Comes before the comparison below: a selected slot that has disappeared is reported as
    // missing, not as a changed time.
    if (_missingSlotSelection(latest, delivery)) return reportMissingSlot(latest, delivery);
    // If the refresh changed the selection, the new times are shown and nothing is saved. The
    // customer has to continue again, and by then `choice` is the updated one.
    if (!isSameChoice(latest, choice)) return showNewDeliveryTimes(getTimes(latest, delivery));
    // With geolocation, a missing pin sends the customer to the address form. Otherwise a true
    // result from `askForMissingPin` ends this run, and the review is reached through the callback
    // given to `useMissingPinMap`.
    if (getIsGeolocationOnboardingActive()) {
      if (needsPin(address)) return openPinMap(address);
    } else if (await askForMissingPin(address)) return;
    await proceedToReview();
  }
  return { map, closeMap, proceed: useOneAtATime(checkAndProceed), rejection, closeRejection };
}
