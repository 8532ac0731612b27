import { store } from '@/core/cells';
import { getCityFromPincode, isGCCPincode } from '@/core/location-rules';
import type { AddressModel } from '@/core/records/address';
import type { LocationInfo } from '@/core/records/place';

import { toLocationOfAddress } from './confirmed-place';
import { getAllLocalitiesReadAtom } from './localities';

/** The city under which the shop knows the address; old addresses spell it in many ways. */
export function getLocationOfSavedAddress(address: AddressModel): LocationInfo {
  const { postcode, city } = address;
  const cityPincodeLocalitiesMap = store.get(getAllLocalitiesReadAtom)?.localities;
  const listed = isGCCPincode(postcode) ? '' : getCityFromPincode({ cityPincodeLocalitiesMap, pincode: Number(postcode) });
  return toLocationOfAddress({ ...address, city: listed || city }, { city });
}
