import { store } from '@/core/cells';
import { to } from '@/core/result';
import { getCustomerInfoFromStorage, getLocationInfo } from '@/core/storage';
import { receiveCustomer } from '@/features/account/logout';
import { quietCartSync } from '@/features/cart/cart-api';
import { refreshApp } from '@/features/launch/refresh-app';
import { otherWindows } from '@/platform/other-windows';
import { getCustomerId } from '@/state/customer';
import { isSameArea, locationInfoReadAtom } from '@/state/location-info';
import { runMutation } from '@/state/query-client';

function hasMoved(): boolean {
  const location = getLocationInfo();
  return location !== null && !isSameArea(location, store.get(locationInfoReadAtom));
}

async function follow(): Promise<void> {
  const customer = getCustomerInfoFromStorage();
  const isSameCustomer = getCustomerId(customer) === getCustomerId();
  if (!isSameCustomer) receiveCustomer(customer);
  if (!isSameCustomer || hasMoved()) await refreshApp();
  else await to(runMutation(quietCartSync, undefined));
}

/** Customer, delivery place and cart are the same in all windows of a browser. */
export const followOtherWindows = () => otherWindows.onNews(() => void follow());
