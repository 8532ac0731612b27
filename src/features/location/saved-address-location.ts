import { store } from '@/core/atoms';
import { getCityFromPincode, isGCCPincode, isValidLocation } from '@/core/location-rules';
import type { AddressModel } from '@/core/records/address';
import type { LocationInfo } from '@/core/records/place';
import { appDataReadAtom } from '@/state/app-init';

import { toLocationOfAddress } from './confirmed-place';
import { getAllLocalitiesReadAtom } from './localities';

/**
 * The city under which the shop knows a place; old addresses spell it in many ways. Of two that share a pincode it is the
 * one with the locality: the next launch would look for that in vain under the other. The list of pincodes may not have come.
 */
export function getListedCity({ pincode, locality, city }: { pincode: string; locality?: string; city: string }): string {
  if (isGCCPincode(pincode)) return city;
  const cityPincodeLocalitiesMap = store.get(getAllLocalitiesReadAtom)?.localities;
  const isThere = (name: string) => isValidLocation({ city: name, pincode, locality, cityPincodeMap: cityPincodeLocalitiesMap });
  const ofLocality = locality && Object.keys(cityPincodeLocalitiesMap ?? {}).find(isThere);
  if (ofLocality) return ofLocality;
  const named = store.get(appDataReadAtom)?.city_list?.find(({ options }) => options?.includes(city));
  return getCityFromPincode({ cityPincodeLocalitiesMap, pincode: Number(pincode) }) || named?.name || city;
}

export function getLocationOfSavedAddress(address: AddressModel): LocationInfo {
  const { postcode: pincode, street4: locality, city } = address;
  return toLocationOfAddress({ ...address, city: getListedCity({ pincode, locality, city }) }, { city });
}
