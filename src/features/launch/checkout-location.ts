import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';

import { validateIsGCC } from '@/core/constants';
import { store } from '@/core/cells';
import type { LocationInfo } from '@/core/records/place';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { selectedAddressWriteAtom } from '@/state/addresses';
import { appDataReadAtom } from '@/state/app-init';
import { forgetCheckoutMove, getCheckoutMove, missCheckoutPlace, returnTo } from '@/state/checkout-move';
import { runMutation } from '@/state/query-client';

import { getListedCity } from '../location/saved-address-location';
import { storeSwitchSync } from '../location/store-switch';
import { startCartSync } from './app-init-effects';
import { refreshIfOutdated } from './refresh-app';
import { reinitialiseApp } from './reinitialise';

function switchTo(chosen: LocationInfo): Promise<unknown> {
  const data = store.get(appDataReadAtom);
  const isGCC = validateIsGCC(data?.country);
  const location = { ...chosen, city: isGCC ? chosen.city : getListedCity(chosen) };
  if (!data?.reload_app_location_change) return runWithLoader(() => runMutation(storeSwitchSync, location));
  const city = isGCC ? location.subcity : location.city;
  return reinitialiseApp({ location: { ...location, country: location.country ?? '', city, express_store_id: '-1' } });
}

/**
 * The home tabs follow where a checkout delivers to. When the stores there can't be had, they go back to the former place as
 * a whole. Not before: other windows start anew with each place that is written down.
 */
async function followCheckout(): Promise<void> {
  const move = getCheckoutMove();
  if (!move) return;
  const [error] = await to(switchTo(move.to.location));
  if (!error) {
    forgetCheckoutMove();
    return store.set(selectedAddressWriteAtom, move.to.address);
  }
  returnTo(move.from);
  missCheckoutPlace(move.to);
  startCartSync();
}

let running: Promise<void> | undefined;

/** Brings the home tabs up to date after a checkout; what fails is tried again at the next look at one of them. */
export function catchUpWithCheckout(): Promise<void> {
  running ??= followCheckout()
    .then(refreshIfOutdated)
    .finally(() => (running = undefined));
  return running;
}

/** The tabs tell when one of them comes to the front, but not of the first after they were mounted. */
export function useRefetchAppData(): void {
  const isFocused = useIsFocused();
  useEffect(() => {
    if (isFocused) void catchUpWithCheckout();
  }, [isFocused]);
}
