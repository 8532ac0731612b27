import { store } from '@/core/cells';
import { getCityFromPincode, isGCCPincode } from '@/core/location-rules';
import type { AddressModel } from '@/core/records/address';
import type { LocationInfo } from '@/core/records/place';
import { appDataReadAtom } from '@/state/app-init';

import { toLocationOfAddress } from './confirmed-place';
import { getAllLocalitiesReadAtom } from './localities';

/** The city under which the shop knows a place; old addresses spell it in many ways. The list of pincodes may not have come. */
export function getListedCity({ pincode, city }: { pincode: string; city: string }): string {
  if (isGCCPincode(pincode)) return city;
  const cityPincodeLocalitiesMap = store.get(getAllLocalitiesReadAtom)?.localities;
  const named = store.get(appDataReadAtom)?.city_list?.find(({ options }) => options?.includes(city));
  return getCityFromPincode({ cityPincodeLocalitiesMap, pincode: Number(pincode) }) || named?.name || city;
}

export function getLocationOfSavedAddress(address: AddressModel): LocationInfo {
  const { postcode: pincode, city } = address;
  return toLocationOfAddress({ ...address, city: getListedCity({ pincode, city }) }, { city });
}
