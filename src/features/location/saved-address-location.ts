import { store } from '@/core/cells';
import { getCityFromPincode, isGCCPincode } from '@/core/location-rules';
import type { AddressModel } from '@/core/records/address';
import type { LocationInfo } from '@/core/records/place';

import { toLocationOfAddress } from './confirmed-place';
import { getAllLocalitiesReadAtom } from './localities';

/** The city under which the shop knows a pincode; old addresses spell it in many ways. */
export function getListedCity({ pincode, city }: { pincode: string; city: string }): string {
  const cityPincodeLocalitiesMap = store.get(getAllLocalitiesReadAtom)?.localities;
  const listed = isGCCPincode(pincode) ? '' : getCityFromPincode({ cityPincodeLocalitiesMap, pincode: Number(pincode) });
  return listed || city;
}

export function getLocationOfSavedAddress(address: AddressModel): LocationInfo {
  const { postcode: pincode, city } = address;
  return toLocationOfAddress({ ...address, city: getListedCity({ pincode, city }) }, { city });
}
