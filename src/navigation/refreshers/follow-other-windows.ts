import { to } from '@/core/result';
import { getCustomerInfoFromStorage } from '@/core/storage';
import { receiveCustomer } from '@/features/account/logout';
import { quietCartSync } from '@/features/cart/cart-api';
import { refreshApp } from '@/features/launch/refresh-app';
import { otherWindows } from '@/platform/other-windows';
import { getCustomerId } from '@/state/customer';
import { runMutation } from '@/state/query-client';

async function follow(): Promise<void> {
  const customer = getCustomerInfoFromStorage();
  if (getCustomerId(customer) === getCustomerId()) {
    await to(runMutation(quietCartSync, undefined));
  } else {
    receiveCustomer(customer);
    await refreshApp();
  }
}

/** Who signs out in one window of a browser is signed out in all of them, and the cart is the same everywhere. */
export const followOtherWindows = () => otherWindows.onNews(() => void follow());
