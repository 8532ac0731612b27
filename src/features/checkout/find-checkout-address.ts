import { ALL_LOCALITY, validateIsGCC } from '@/core/constants';
import type { AddressModel } from '@/core/records/address';
import type { AppInitData } from '@/core/records/app-init';
import type { LocationInfo } from '@/core/records/place';
import { getCityAliases } from '@/state/app-init';
import { isAtLocation, isWithinLocation } from '@/state/location-info';

type Place = Pick<AddressModel, 'street4' | 'postcode' | 'city'>;
type Localities = AppInitData['locality_info'];

/** Whether the shop delivers to the locality of an address. An entry may name its city: "Sharjah::Al Khan". */
export function validateLocality(localities: Localities, { postcode, street4: locality, city }: Place): boolean {
  const known = localities?.[postcode];
  if (!Array.isArray(known) || !known.length) return false;
  if (known[0] === ALL_LOCALITY) return true;
  if (!city) return known.includes(locality);
  return known.some((entry) => {
    const [first, second] = String(entry).split('::');
    return second === undefined ? first === locality : first?.toLowerCase() === city.toLowerCase() && second === locality;
  });
}

interface Sources {
  addresses: readonly AddressModel[];
  selectedId: string | undefined;
  location: LocationInfo;
  data: AppInitData | null;
  /** A plan needs no delivery: its address may be anywhere in the city. */
  hasOnlyPlan: boolean;
}

/**
 * The address that an order most likely goes to: the one that the shopper chose, or the usual one when none was chosen.
 * Where that doesn't fit, it is the first at the delivery place.
 */
export function findCheckoutAddress({ addresses, selectedId, location, data, hasOnlyPlan }: Sources): AddressModel | null {
  const isGulf = validateIsGCC(data?.country);
  const aliases = getCityAliases(data);
  const fits = (address: AddressModel) =>
    (hasOnlyPlan || isWithinLocation(address, location)) &&
    (isGulf ? address.city === location.subcity : aliases.includes(address.city)) &&
    validateLocality(data?.locality_info, address);

  const wanted = addresses.find((address) => (selectedId ? address.entity_id === selectedId : address.default));
  // An old address in the Gulf may lack its pincode: no order can go there, and it would hide the one that is complete.
  const isThere = (address: AddressModel) => address.postcode === location.pincode && isAtLocation(address, location);
  const found = wanted && fits(wanted) ? wanted : addresses.find(isThere);
  return found?.street4 && (isGulf || found.postcode) ? found : null;
}
