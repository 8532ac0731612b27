import { getAppInfo, getGcmId, saveAppInfo, type AppInfo } from '@/core/app-info';
import { store } from '@/core/cells';
import type { SelectedAddress } from '@/core/records/address';
import type { LocationInfo } from '@/core/records/place';

import { selectedAddressReadAtom, selectedAddressWriteAtom } from './addresses';
import { forgetCheckoutAddresses } from './checkout-address';
import { locationInfoReadAtom, locationInfoWriteAtom } from './location-info';

/** All that the phone keeps of the place that it delivers to. */
interface DeliveryPlace {
  appInfo: AppInfo | null;
  location: LocationInfo;
  address: SelectedAddress | null;
}

export const getDeliveryPlace = (): DeliveryPlace => ({
  appInfo: getAppInfo(),
  location: store.get(locationInfoReadAtom),
  address: store.get(selectedAddressReadAtom),
});

export function returnTo({ appInfo, location, address }: DeliveryPlace): void {
  if (appInfo) saveAppInfo({ ...appInfo, gcmid: getGcmId() });
  store.set(locationInfoWriteAtom, location);
  store.set(selectedAddressWriteAtom, address);
  forgetCheckoutAddresses();
}

/**
 * A checkout delivers elsewhere than where the home tabs have their stores: the phone has left `from`, or is
 * still on its way `to` there, because the stores of that place could not be had.
 */
let move: { from: DeliveryPlace } | { to: DeliveryPlace } | undefined;

/** The address that was chosen last counts. However often one checkout moves, the stores stay where they are. */
export function noteCheckoutPlace({ hasMoved, from }: { hasMoved: boolean; from: DeliveryPlace }): void {
  if (move && 'to' in move) move = undefined;
  if (hasMoved) move ??= { from };
}

export function getCheckoutMove(): { from: DeliveryPlace; to: DeliveryPlace } | undefined {
  const present = getDeliveryPlace();
  return move && { from: present, to: present, ...move };
}

/** The place whose stores the home tabs have, wherever a checkout delivers to. */
export const getPlaceOfStores = (): DeliveryPlace => getCheckoutMove()?.from ?? getDeliveryPlace();

export function missCheckoutPlace(to: DeliveryPlace): void {
  move = { to };
}

/** The stores have followed, or the shopper has chosen another place since. */
export function forgetCheckoutMove(): void {
  move = undefined;
}
