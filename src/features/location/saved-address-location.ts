import { store } from '@/core/atoms';
import { getCityFromPincode, isGCCPincode, isValidLocation } from '@/core/location-rules';
import type { AddressModel } from '@/core/records/address';
import type { LocationInfo } from '@/core/records/location';
import { appDataReadAtom } from '@/state/app-init';

import { toLocationOfAddress } from './geocoded-location';
import { getAllLocalitiesReadAtom } from './localities';

/**
 * Returns the name that the server uses for the city of an address, because old addresses spell it in many ways. If two cities
 * share the pincode, the locality decides. With the wrong city, the next launch could reject the locality.
 */
export function getListedCity({ pincode, locality, city }: { pincode: string; locality?: string; city: string }): string {
  if (isGCCPincode(pincode)) return city;
  const cityPincodeLocalitiesMap = store.get(getAllLocalitiesReadAtom)?.localities;
  const hasLocality = (name: string) => isValidLocation({ city: name, pincode, locality, cityPincodeMap: cityPincodeLocalitiesMap });
  const cityOfLocality = locality && Object.keys(cityPincodeLocalitiesMap ?? {}).find(hasLocality);
  if (cityOfLocality) return cityOfLocality;
  const cityEntry = store.get(appDataReadAtom)?.city_list?.find(({ options }) => options?.includes(city));
  return getCityFromPincode({ cityPincodeLocalitiesMap, pincode: Number(pincode) }) || cityEntry?.name || city;
}

export function getLocationOfSavedAddress(address: AddressModel): LocationInfo {
  const { postcode: pincode, street4: locality, city } = address;
  return toLocationOfAddress({ ...address, city: getListedCity({ pincode, locality, city }) }, { city });
}
