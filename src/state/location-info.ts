import { Analytics } from '@/analytics/analytics';
import { appData } from '@/core/app-data';
import { createSelectorHook, createSetterHook, readWriteAtoms } from '@/core/atoms';
import { ALL_LOCALITY, validateIsGCC } from '@/core/constants';
import { isGCCPincode } from '@/core/location-rules';
import type { AddressModel } from '@/core/records/address';
import type { LocationInfo } from '@/core/records/location';
import { getLocationInfo, saveLocationInfo } from '@/core/storage';
import { otherWindows } from '@/platform/other-windows';

import { appDataReadAtom } from './app-init';

export const defaultLocationInfo: LocationInfo = {
  city: '',
  country: '',
  locality: '',
  pincode: '',
  subcity: '',
  geoLat: '',
  geoLng: '',
};

type AddressArea = Pick<AddressModel, 'street4' | 'postcode' | 'city'>;
type Area = Pick<LocationInfo, 'locality' | 'pincode' | 'subcity'>;

/** Checks whether an address is in the locality of the delivery location. In GCC countries, `subcity` contains the selected city. */
export const isAtLocation = (address: AddressArea, { locality, pincode, subcity }: Area): boolean =>
  address.street4 === locality && (isGCCPincode(pincode) ? address.city === subcity : address.postcode === pincode);

/** Like `isAtLocation`, but if the delivery location is a whole pincode, all its localities match. */
export const isWithinLocation = (address: AddressArea, area: Area): boolean =>
  isAtLocation(address, area.locality === ALL_LOCALITY ? { ...area, locality: address.street4 } : area);

/** Returns the city that determines the stores. In GCC countries, this is the selected city in `subcity`. */
export const getStoreCity = ({ city, subcity, pincode }: LocationInfo): string => (isGCCPincode(pincode) ? subcity : city);

export const isSameArea = (one: LocationInfo, other: LocationInfo): boolean =>
  one.locality === other.locality && one.pincode === other.pincode && getStoreCity(one) === getStoreCity(other);

/** The current delivery location. A write replaces only the given fields. */
export const [__locationInfoAtom, locationInfoReadAtom, locationInfoWriteAtom] = readWriteAtoms<
  LocationInfo,
  Partial<LocationInfo> | undefined
>(getLocationInfo() ?? defaultLocationInfo, (fields, get, set, baseAtom) => {
  const previous = get(baseAtom);
  const location = { ...previous, ...fields };
  set(baseAtom, location);
  appData.setCity(location.city);
  appData.setLocality(location.locality);
  appData.setPincode(location.pincode);
  appData.setSubcity(location.subcity);
  if (fields) saveLocationInfo(location);
  if (!isSameArea(previous, location)) otherWindows.notify();
  Analytics.setUserLocation();
});
export const useSetLocationInfoAtom = createSetterHook(locationInfoWriteAtom);

export const useCityAlias = createSelectorHook(locationInfoReadAtom, (location) => location.city);
export const useLocality = createSelectorHook(locationInfoReadAtom, (location) => location.locality);
export const usePincode = createSelectorHook(locationInfoReadAtom, (location) => location.pincode);
export const useSubcity = createSelectorHook(locationInfoReadAtom, (location) => location.subcity);

/** Returns true in GCC countries, where customers select a city and a locality instead of a pincode. */
export const useIsGCC = createSelectorHook(appDataReadAtom, (data) => validateIsGCC(data?.country));
