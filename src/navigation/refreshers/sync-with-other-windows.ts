import { store } from '@/core/atoms';
import { to } from '@/core/result';
import { getCustomerInfoFromStorage, getLocationInfo } from '@/core/storage';
import { runWithLoader } from '@/design-system/loader';
import { updateCustomer } from '@/features/account/logout';
import { getCartMutation } from '@/features/cart/cart-api';
import { offerPreviousPlan } from '@/features/launch/app-init-atoms';
import { refreshConfigurationNow } from '@/features/launch/refresh-configuration';
import { otherWindows } from '@/platform/other-windows';
import { overTheAirUpdates } from '@/platform/over-the-air-updates';
import { appDataReadAtom } from '@/state/app-init';
import { canRefreshLocationReadAtom, canRefreshLocationWriteAtom } from '@/state/can-refresh';
import { cartReadAtom } from '@/state/cart';
import { getCustomerId } from '@/state/customer';
import { isSameArea, locationInfoReadAtom } from '@/state/location-info';
import { areLinksBlocked } from '@/state/payment-lock';
import { runQuietly } from '@/state/query-client';
import { isCartEmptied } from '@/state/unconfirmed-order';

/**
 * Returns true if another window has changed the delivery location. A new country counts even before the customer has selected
 * a location in it, because prices are already in the currency of the new country.
 */
function hasLocationChanged(): boolean {
  const location = getLocationInfo();
  return location !== null && !isSameArea(location, store.get(locationInfoReadAtom));
}

/** Returns true if a payment is running or its result is shown. An empty cart during the checkout means that the result is shown. */
function isPurchaseEnding(): boolean {
  const cart = store.get(cartReadAtom);
  return areLinksBlocked() || (!store.get(canRefreshLocationReadAtom) && Boolean(cart && isCartEmptied(cart)));
}

const untilHome = () =>
  new Promise<void>((resolve) => {
    store.set(canRefreshLocationWriteAtom, false);
    const stop = store.sub(canRefreshLocationReadAtom, () => {
      stop();
      resolve();
    });
  });

/** If the page is still open after this time, it reloads again, because the customer may have cancelled the reload. */
const RELOAD_AGAIN_MS = 60_000;
let isWaiting = false;

/**
 * Restarts the app, even during a checkout, because the prices and delivery times on the screen are for the old location.
 * If a payment is running or its result is shown, first waits until the customer returns to a home tab. This way, the customer
 * sees the result, and the app can still log the analytics events of the order.
 */
async function restartApp(): Promise<void> {
  if (isWaiting) return;
  isWaiting = isPurchaseEnding();
  if (isWaiting) await untilHome();
  isWaiting = false;
  // On a slow connection, the old page stays open for a while. Block taps, because a checkout would send the old location to the server.
  void runWithLoader(() => new Promise(() => undefined));
  await overTheAirUpdates.restart();
  setInterval(() => void overTheAirUpdates.restart(), RELOAD_AGAIN_MS);
}

async function applyOtherWindowsChange(): Promise<void> {
  if (hasLocationChanged()) return restartApp();
  const customer = getCustomerInfoFromStorage();
  if (getCustomerId(customer) === getCustomerId()) {
    await to(runQuietly(getCartMutation));
  } else {
    updateCustomer(customer);
    await refreshConfigurationNow();
    offerPreviousPlan(store.get(appDataReadAtom));
  }
}

/** Keeps the customer, the delivery location and the cart the same in all windows of a browser. */
export function syncWithOtherWindows(): () => void {
  // Another window may have changed the location while this one was loading.
  if (hasLocationChanged()) void restartApp();
  return otherWindows.onChange(() => void applyOtherWindowsChange());
}
