import { Analytics } from '@/analytics/analytics';
import { appData } from '@/core/app-data';
import { createSelectorHook, createSetterHook, readWriteAtoms } from '@/core/atoms';
import { ALL_LOCALITY, validateIsGCC } from '@/core/constants';
import { isGCCPincode } from '@/core/location-rules';
import type { AddressModel } from '@/core/records/address';
import type { LocationInfo } from '@/core/records/place';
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

/** Whether an address lies in the very locality that goods are delivered to. In the Gulf the chosen city is the subcity. */
export const isAtLocation = (address: AddressArea, { locality, pincode, subcity }: Area): boolean =>
  address.street4 === locality && (isGCCPincode(pincode) ? address.city === subcity : address.postcode === pincode);

/** The place may be a whole pincode. */
export const isWithinLocation = (address: AddressArea, place: Area): boolean =>
  isAtLocation(address, place.locality === ALL_LOCALITY ? { ...place, locality: address.street4 } : place);

/** The stores of a Gulf country go by the chosen city, which stands as `subcity`. */
export const getStoreCity = ({ city, subcity, pincode }: LocationInfo): string => (isGCCPincode(pincode) ? subcity : city);

export const isSameArea = (one: LocationInfo, other: LocationInfo): boolean =>
  one.locality === other.locality && one.pincode === other.pincode && getStoreCity(one) === getStoreCity(other);

/** The delivery location that the shopper chose; a write lays fields over it. */
export const [__locationInfoAtom, locationInfoReadAtom, locationInfoWriteAtom] = readWriteAtoms<
  LocationInfo,
  Partial<LocationInfo> | undefined
>(getLocationInfo() ?? defaultLocationInfo, (fields, get, set, baseAtom) => {
  const former = get(baseAtom);
  const location = { ...former, ...fields };
  set(baseAtom, location);
  appData.setCity(location.city);
  appData.setLocality(location.locality);
  appData.setPincode(location.pincode);
  appData.setSubcity(location.subcity);
  if (fields) saveLocationInfo(location);
  if (!isSameArea(former, location)) otherWindows.tell();
  Analytics.setUserLocation();
});
export const useSetLocationInfoAtom = createSetterHook(locationInfoWriteAtom);

export const useCityAlias = createSelectorHook(locationInfoReadAtom, (location) => location.city);
export const useLocality = createSelectorHook(locationInfoReadAtom, (location) => location.locality);
export const usePincode = createSelectorHook(locationInfoReadAtom, (location) => location.pincode);
export const useSubcity = createSelectorHook(locationInfoReadAtom, (location) => location.subcity);

/** The Gulf countries work with cities and localities where India has pincodes. */
export const useIsGCC = createSelectorHook(appDataReadAtom, (data) => validateIsGCC(data?.country));
