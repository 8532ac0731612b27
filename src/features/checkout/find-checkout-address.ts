import { ALL_LOCALITY, validateIsGCC } from '@/core/constants';
import type { AddressModel } from '@/core/records/address';
import type { AppInitData } from '@/core/records/app-init';
import type { LocationInfo } from '@/core/records/location';
import { getCityAliases } from '@/state/app-init';
import { isAtLocation, isWithinLocation } from '@/state/location-info';

type AddressArea = Pick<AddressModel, 'street4' | 'postcode' | 'city'>;
type Localities = AppInitData['locality_info'];

/** Returns whether the locality of an address is serviceable. An entry of `localities` may include the city: "Sharjah::Al Khan". */
export function validateLocality(localities: Localities, { postcode, street4: locality, city }: AddressArea): boolean {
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
  /** True if the cart contains only a membership plan. A plan isn't delivered, so the address may be anywhere in the city. */
  hasOnlyPlan: boolean;
}

/**
 * Returns the selected address, or the default address if none is selected. If this address is missing, not serviceable or not at
 * the delivery location, returns the first address at the delivery location, or null.
 */
export function findCheckoutAddress({ addresses, selectedId, location, data, hasOnlyPlan }: Sources): AddressModel | null {
  const isGCC = validateIsGCC(data?.country);
  const aliases = getCityAliases(data);
  const fits = (address: AddressModel) =>
    (hasOnlyPlan || isWithinLocation(address, location)) &&
    (isGCC ? address.city === location.subcity : aliases.includes(address.city)) &&
    validateLocality(data?.locality_info, address);

  const preferred = addresses.find((address) => (selectedId ? address.entity_id === selectedId : address.default));
  // In GCC countries, old addresses may lack a pincode. Skip them: no order can go there, and a complete address may come
  // later in the list.
  const isAtDeliveryLocation = (address: AddressModel) => address.postcode === location.pincode && isAtLocation(address, location);
  const found = preferred && fits(preferred) ? preferred : addresses.find(isAtDeliveryLocation);
  return found?.street4 && (isGCC || found.postcode) ? found : null;
}
