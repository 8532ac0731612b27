import { Analytics } from '@/analytics/analytics';
import { appData } from '@/core/app-data';
import { store } from '@/core/atoms';
import { AddressError } from '@/core/errors';
import { isValidPincode } from '@/core/location-rules';
import type { AddressModel } from '@/core/records/address';
import type { LocationInfo } from '@/core/records/location';
import { to } from '@/core/result';
import { selectedAddressReadAtom, unsyncedAddressesReadAtom } from '@/state/addresses';
import { appDataReadAtom } from '@/state/app-init';
import { canRefreshLocationWriteAtom } from '@/state/can-refresh';
import { cartReadAtom } from '@/state/cart';
import { defaultAddressWriteAtom, lastUsedAddressWriteAtom } from '@/state/checkout-address';
import { isAtLocation, locationInfoReadAtom } from '@/state/location-info';
import { disableAddressModalWriteAtom, getIsGeolocationOnboardingActive } from '@/state/onboarding-config';
import { runMutation, runQuietly } from '@/state/query-client';

import { activeCouponsMutation } from './active-coupons';
import { refetchAndCheckCart } from './cart-check';
import { checkoutAddressesMutation } from './checkout-addresses';
import { getDeliverySlotsMutation } from './delivery-slots-mutation';
import { findCheckoutAddress, validateLocality } from './find-checkout-address';
import { clearReview } from './review-check';
import type { Run } from './run-abortable';
import { saveAddressMutation } from './save-address';

/** The first screen of a checkout, or a problem with the cart. */
export type CheckoutStart =
  | { kind: 'selectAddress' }
  /** A selected location that isn't a complete address yet. For example, the recipient is missing. */
  | { kind: 'completeAddress'; address: AddressModel }
  | { kind: 'selectDelivery' }
  /** There is no delivery to select, because the cart contains only a membership plan. */
  | { kind: 'review' }
  /** The cart can't be ordered. The reason was shown to the customer. */
  | { kind: 'cartProblem' };

/** Returns the address for the order, or null if there is no valid one. Also sends the address to analytics. */
function findAndTrackAddress(saved: AddressModel[], location: LocationInfo): AddressModel | null {
  const data = store.get(appDataReadAtom);
  const unsynced = getIsGeolocationOnboardingActive() ? (store.get(unsyncedAddressesReadAtom) ?? []) : [];
  const found = findCheckoutAddress({
    addresses: [...unsynced, ...saved],
    selectedId: store.get(selectedAddressReadAtom)?.id,
    location,
    data,
    hasOnlyPlan: Boolean(store.get(cartReadAtom)?.isVirtualProductOnlyPurchase),
  });
  Analytics.onboarding.checkout.trackAddressBeforeCheckout({ address: found });
  return found && isValidPincode(found.postcode) && validateLocality(data?.locality_info, found) ? found : null;
}

/** `location` is the delivery location at the start of the checkout. Saving the address may change the delivery location. */
async function start(run: Run, location: LocationInfo, canRetry: boolean): Promise<CheckoutStart> {
  store.set(disableAddressModalWriteAtom, true);
  const saved = await run(checkoutAddressesMutation);
  // From now on, don't refetch the stores in the background, because they must not change in the middle of the checkout.
  store.set(canRefreshLocationWriteAtom, false);
  const address = findAndTrackAddress(saved, location);
  if (!address) return { kind: 'selectAddress' };
  if (getIsGeolocationOnboardingActive() && address.placeId) return { kind: 'completeAddress', address };

  const config = { oldAddressSave: Boolean(address.isSavedAddress), isInitiateCheckout: true };
  const { address_id } = await run(saveAddressMutation, { address, config });
  store.set(defaultAddressWriteAtom, { ...address, entity_id: address_id });
  if (!isAtLocation(address, location) && !(await refetchAndCheckCart(run))) return { kind: 'cartProblem' };

  const [error, slots] = await to(run(getDeliverySlotsMutation));
  if (error instanceof AddressError) {
    // The server has lost the address. Clear it here, too, or the next save would be skipped.
    store.set(lastUsedAddressWriteAtom, null);
    if (canRetry) return start(run, location, false);
    throw error;
  }
  if (slots?.skipDeliverySlot) return { kind: 'review' };
  void to(runQuietly(activeCouponsMutation));
  return { kind: 'selectDelivery' };
}

/**
 * Finds the delivery address, sends it to the server and loads its delivery slots. If only the slots can't be loaded, the
 * delivery selection opens anyway.
 */
export async function initiateCheckout(run: Run = runMutation): Promise<CheckoutStart> {
  const started = await start(run, store.get(locationInfoReadAtom), true);
  appData.setInitiatedCheckout(true);
  if (started.kind === 'review') clearReview();
  return started;
}
