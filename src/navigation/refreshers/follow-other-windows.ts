import { store } from '@/core/cells';
import { to } from '@/core/result';
import { getCustomerInfoFromStorage, getLocationInfo } from '@/core/storage';
import { receiveCustomer } from '@/features/account/logout';
import { quietCartSync } from '@/features/cart/cart-api';
import { refreshApp } from '@/features/launch/refresh-app';
import { otherWindows } from '@/platform/other-windows';
import { overTheAirUpdates } from '@/platform/over-the-air-updates';
import { getCustomerId } from '@/state/customer';
import { isSameArea, locationInfoReadAtom } from '@/state/location-info';
import { untilLinksMayOpen } from '@/state/payment-lock';
import { runMutation } from '@/state/query-client';

/** One that still chooses a place has no locality yet. */
function hasMoved(): boolean {
  const location = getLocationInfo();
  return Boolean(location?.locality) && !isSameArea(location, store.get(locationInfoReadAtom));
}

async function follow(): Promise<void> {
  if (hasMoved()) {
    // Also amid a checkout, whose prices and times were those of the former place.
    await untilLinksMayOpen();
    return overTheAirUpdates.restart();
  }
  const customer = getCustomerInfoFromStorage();
  if (getCustomerId(customer) === getCustomerId()) {
    await to(runMutation(quietCartSync, undefined));
  } else {
    receiveCustomer(customer);
    await refreshApp();
  }
}

/** Customer, delivery place and cart are the same in all windows of a browser. */
export const followOtherWindows = () => otherWindows.onNews(() => void follow());
