import { Analytics } from '@/analytics/analytics';
import { appData } from '@/core/app-data';
import { cellFamily, selecting, writing } from '@/core/cells';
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

/** Whether an address lies where goods are delivered to. In the Gulf the chosen city is the subcity. */
export function isAtLocation(
  address: Pick<AddressModel, 'street4' | 'postcode' | 'city'>,
  { locality, pincode, subcity }: Pick<LocationInfo, 'locality' | 'pincode' | 'subcity'>,
): boolean {
  const isSameLocality = locality === ALL_LOCALITY || address.street4 === locality;
  return isSameLocality && (isGCCPincode(pincode) ? address.city === subcity : address.postcode === pincode);
}

/** In the Gulf all cities of a country share one pincode, and the chosen one stands as `subcity`. */
export const isSameArea = (one: LocationInfo | null, other: LocationInfo): boolean =>
  one?.city === other.city &&
  one.locality === other.locality &&
  one.pincode === other.pincode &&
  (one.subcity === other.subcity || !isGCCPincode(other.pincode));

/** The delivery location that the shopper chose; a write lays fields over it. */
export const [__locationInfoAtom, locationInfoReadAtom, locationInfoWriteAtom] = cellFamily<
  LocationInfo,
  Partial<LocationInfo> | undefined
>(getLocationInfo() ?? defaultLocationInfo, (fields, get, set, cell) => {
  const former = get(cell);
  const location = { ...former, ...fields };
  set(cell, location);
  appData.setCity(location.city);
  appData.setLocality(location.locality);
  appData.setPincode(location.pincode);
  appData.setSubcity(location.subcity);
  if (fields) saveLocationInfo(location);
  if (!isSameArea(former, location)) otherWindows.tell();
  Analytics.setUserLocation();
});
export const useSetLocationInfoAtom = writing(locationInfoWriteAtom);

export const useCityAlias = selecting(locationInfoReadAtom, (location) => location.city);
export const useLocality = selecting(locationInfoReadAtom, (location) => location.locality);
export const usePincode = selecting(locationInfoReadAtom, (location) => location.pincode);
export const useSubcity = selecting(locationInfoReadAtom, (location) => location.subcity);

/** The Gulf countries work with cities and localities where India has pincodes. */
export const useIsGCC = selecting(appDataReadAtom, (data) => validateIsGCC(data?.country));
