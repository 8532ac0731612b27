import { store } from '@/core/atoms';
import { to } from '@/core/result';
import { getCustomerInfoFromStorage, getLocationInfo } from '@/core/storage';
import { receiveCustomer } from '@/features/account/logout';
import { getCartMutation } from '@/features/cart/cart-api';
import { offerFormerPlan } from '@/features/launch/app-init-atoms';
import { refreshNow } from '@/features/launch/refresh-app';
import { otherWindows } from '@/platform/other-windows';
import { overTheAirUpdates } from '@/platform/over-the-air-updates';
import { appDataReadAtom } from '@/state/app-init';
import { canRefreshLocationReadAtom, canRefreshLocationWriteAtom } from '@/state/can-refresh';
import { cartReadAtom } from '@/state/cart';
import { getCustomerId } from '@/state/customer';
import { isSameArea, locationInfoReadAtom } from '@/state/location-info';
import { areLinksHeld } from '@/state/payment-lock';
import { runQuietly } from '@/state/query-client';
import { isCartEmptied } from '@/state/unanswered-order';

/** Whoever has changed the country has no place there yet, but the shop reckons in its money already. */
function hasMoved(): boolean {
  const location = getLocationInfo();
  return location !== null && !isSameArea(location, store.get(locationInfoReadAtom));
}

/** A payment is running, or its outcome shows: the cart of the checkout is empty. */
function isPurchaseEnding(): boolean {
  const cart = store.get(cartReadAtom);
  return areLinksHeld() || (!store.get(canRefreshLocationReadAtom) && Boolean(cart && isCartEmptied(cart)));
}

const untilHome = () =>
  new Promise<void>((resolve) => {
    store.set(canRefreshLocationWriteAtom, false);
    const stop = store.sub(canRefreshLocationReadAtom, () => {
      stop();
      resolve();
    });
  });

let isWaiting = false;

/** Also amid a checkout, whose prices and times were those of the former place. But nobody misses the thanks, nor the shop its report. */
async function startAnew(): Promise<void> {
  if (isWaiting) return;
  isWaiting = isPurchaseEnding();
  if (isWaiting) await untilHome();
  isWaiting = false;
  await overTheAirUpdates.restart();
}

async function follow(): Promise<void> {
  if (hasMoved()) return startAnew();
  const customer = getCustomerInfoFromStorage();
  if (getCustomerId(customer) === getCustomerId()) {
    await to(runQuietly(getCartMutation));
  } else {
    receiveCustomer(customer);
    await refreshNow();
    offerFormerPlan(store.get(appDataReadAtom));
  }
}

/** Customer, delivery place and cart are the same in all windows of a browser. */
export function followOtherWindows(): () => void {
  // Another one may have moved while this one was loading.
  if (hasMoved()) void startAnew();
  return otherWindows.onNews(() => void follow());
}
