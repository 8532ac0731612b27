import { Analytics } from '@/analytics/analytics';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { ServiceabilityCheckEvents } from '@/core/constants';
import type { AddressModel } from '@/core/records/address';
import type { ServiceabilityResult } from '@/core/records/location';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { checkServiceabilityMutation, getCentroidMutation } from '@/features/location/location-api';
import { hasMapPin } from '@/state/address-model';
import { addressesReadAtom, correctedAddressIdsReadAtom } from '@/state/checkout-address';
import { runMutation } from '@/state/query-client';

import { setDeliveryAddress, type DeliveryAddressResult } from './set-delivery-address';

export type AddressConfirmation =
  | DeliveryAddressResult
  /** The map pin is missing or wrong. The map opens at the proposed pin in `address`. */
  | { status: 'no_geolocation'; address: AddressModel }
  | { status: 'non_serviceable'; address: AddressModel }
  /** A selected location that isn't a complete address yet. For example, the recipient is missing. */
  | { status: 'update_new_address'; address: AddressModel };

const { CONFIRM_GEOLOCATION, UPDATE_NON_SERVICEABLE_ADDRESS } = AppStrings.address;
const SCREEN_NAME = 'CheckoutAddressSheet';

const textOf = (coordinate: unknown): string => (coordinate ? String(coordinate) : '');

/**
 * Returns the address with its map pin at the centre of its locality, or null after showing an error. The pin is empty if the
 * server sends no centre.
 */
export async function updateAddressCentroid(address: AddressModel, screenName: string): Promise<AddressModel | null> {
  const { street4: locality, city, postcode: pincode, country_id: cc } = address;
  const [error, response] = await to(runWithLoader(() => runMutation(getCentroidMutation, { locality, city, pincode, cc, screenName })));
  if (error) {
    showErrorToast({});
    return null;
  }
  return { ...address, geo_lat: textOf(response.data?.lat), geo_lng: textOf(response.data?.lng) };
}

/** Checks whether a store delivers to the map pin of an address. Returns null after an error, which is shown in a toast. */
async function checkAddressServiceability(address: AddressModel, screenName: string): Promise<ServiceabilityResult | null> {
  const [error, response] = await to(
    runWithLoader(() =>
      runMutation(checkServiceabilityMutation, {
        lat: textOf(address.geo_lat),
        lng: textOf(address.geo_lng),
        pincode: address.postcode,
        locality: address.street4,
        city: address.city,
        addressId: address.entity_id,
        serviceability_check_only: true,
        event: ServiceabilityCheckEvents.SERVICEABILITY_CHECK_ONLY,
        screenName,
      }),
    ),
  );
  if (!error) return response;
  showErrorToast({});
  return null;
}

const mustPinBeCorrected = ({ correct_geolocation, entity_id }: AddressModel): boolean =>
  Boolean(correct_geolocation) && !store.get(correctedAddressIdsReadAtom).has(entity_id);

/** Returns whether the map pin of an address is missing, or is wrong and not corrected yet. */
export const needsPin = (address: AddressModel): boolean => !hasMapPin(address) || mustPinBeCorrected(address);

/** Map pins that the server has rejected since the launch, because they are not serviceable or need a correction. */
const rejectedPins = new Set<string>();
const getPinKey = ({ entity_id, geo_lat, geo_lng }: AddressModel): string => [entity_id, geo_lat, geo_lng].join();

/**
 * Returns true if the pin of an address needs no further check: it is the saved pin, needs no correction, and
 * `confirmAddress` has not rejected it.
 */
export function hasVerifiedPin(address: AddressModel): boolean {
  const pin = getPinKey(address);
  const isSaved = store.get(addressesReadAtom)?.some((saved) => getPinKey(saved) === pin) ?? false;
  return isSaved && !needsPin(address) && !rejectedPins.has(pin);
}

/** Returns the address with the map pin at which the map should open, or null after an error, which is shown in a toast. */
export async function suggestPin(address: AddressModel, screenName: string): Promise<AddressModel | null> {
  const { suggested_lat, suggested_lng } = address;
  if (mustPinBeCorrected(address) && suggested_lat && suggested_lng) {
    return { ...address, geo_lat: String(suggested_lat), geo_lng: String(suggested_lng) };
  }
  return updateAddressCentroid(address, screenName);
}

async function requestPinCorrection(suggestion: Promise<AddressModel | null>): Promise<AddressConfirmation> {
  showErrorToast({ message: CONFIRM_GEOLOCATION });
  const address = await suggestion;
  return address ? { status: 'no_geolocation', address } : { status: 'error' };
}

async function confirm(address: AddressModel): Promise<AddressConfirmation> {
  if (needsPin(address)) return requestPinCorrection(suggestPin(address, SCREEN_NAME));
  const response = await checkAddressServiceability(address, SCREEN_NAME);
  if (!response) return { status: 'error' };
  if (response.isServiceableLocation === false || response.needGeoTagCorrection) rejectedPins.add(getPinKey(address));
  if (response.isServiceableLocation === false) {
    showErrorToast({ message: UPDATE_NON_SERVICEABLE_ADDRESS });
    return { status: 'non_serviceable', address };
  }
  if (response.needGeoTagCorrection) return requestPinCorrection(updateAddressCentroid(address, SCREEN_NAME));
  return address.placeId ? { status: 'update_new_address', address } : setDeliveryAddress(address);
}

let running: Promise<AddressConfirmation> | null = null;

/**
 * Checks the map pin of an address, and then sets the address as the delivery address. If that isn't possible, returns the reason.
 * Returns null without doing anything while an earlier call is running.
 */
export function confirmAddress(address: AddressModel): Promise<AddressConfirmation> | null {
  if (running) return null;
  running = confirm(address).finally(() => {
    running = null;
  });
  void running.then(({ status }) => {
    const { checkout } = Analytics.onboarding;
    if (status === 'success' || status === 'skip') checkout.trackCheckoutAddressConfirmSuccess({ address });
    else checkout.trackCheckoutAddressConfirmFail({ address, reason: status === 'cartProblem' ? 'error' : status });
  });
  return running;
}
