/*
 * Manages the customer's addresses from several sources: the selected address, unsynced addresses
 * and recent search results, which are kept in atoms and device storage, the saved addresses,
 * which are fetched per country into the query cache, and the separate list of the checkout.
 * Writes go through atoms that update the state and the storage together. For display, hooks lay
 * the unsynced addresses over the saved or checkout list and move the selected address to the
 * front.
 */
import { mutationOptions, useMutation, useQuery } from '@tanstack/react-query';
import { atom } from 'jotai';
import { useCallback, useMemo } from 'react';

import { Experiments } from '@/analytics/experiment';
import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { createSetterHook, createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { Queries } from '@/core/constants';
import { moveToFront, removeDuplicatesBy } from '@/core/lists';
import { asAddressBook, type AddressModel as Address, type SelectedAddress } from '@/core/records/address';
import type { AddressSearchResult, GeoPoint, GeocodedLocation } from '@/core/records/location';
import {
  getRecentAddressesFromStorage,
  getSelectedAddressFromStorage,
  getUnsyncedAddressesFromStorage,
  saveSelectedAddressInStorage,
  setRecentAddressesToStorage,
  setUnsyncedAddressesToStorage,
} from '@/core/storage';

import { AddressModel, filterAddressByCountry, filterAddressById, mapReverseGeocodeToAddress } from './address-model';
import { appDataReadAtom, useCountryCode } from './app-init';
import { addressWithGeolocationResetReadAtom, addressesReadAtom, addressesWriteAtom, lastUsedAddressReadAtom } from './checkout-address';
import { useIsLoggedIn, rejectIfCustomerChanged } from './customer';
import { onboardingConfigReadAtom, useCountryCodeFromOnboardingConfig, useIsGeolocationOnboardingActive } from './onboarding-config';
import { fetchLatestIntoCache, queryClient } from './query-client';

/** The selected delivery address. */
export const [__selectedAddress, selectedAddressReadAtom, selectedAddressWriteAtom] = readWriteAtoms<SelectedAddress | null>(
  getSelectedAddressFromStorage(),
  (address, _get, set, baseAtom) => {
    set(baseAtom, address);
    // The atom reads the storage only for its initial value, so each write has to be stored as
    // well. Otherwise the next start would bring back the old selection.
    saveSelectedAddressInStorage(address);
  },
);
export const useGetSelectedAddressAtom = createValueHook(selectedAddressReadAtom);
export const useSetSelectedAddressAtom = createSetterHook(selectedAddressWriteAtom);

/** Addresses and map pins that are not saved on the server yet, oldest first. */
export const [__unsyncedAddressesAtom, unsyncedAddressesReadAtom, unsyncedAddressesWriteAtom] = readWriteAtoms<Address[] | null>(
  getUnsyncedAddressesFromStorage(),
  (addresses, _get, set, baseAtom) => {
    // Replaces the whole list, so a caller has to pass the complete new list, as
    // `getUpdatedUnsyncedAddresses` builds it, and not just the added address.
    set(baseAtom, addresses);
    setUnsyncedAddressesToStorage(addresses);
  },
);
export const useSetUnsyncedAddressesWriteAtom = createSetterHook(unsyncedAddressesWriteAtom);

/** Search results that the customer has selected, but not confirmed on the map yet. Locations that no store serves are not added. */
export const [__recentAddressesAtom, recentAddressesReadAtom, recentAddressesWriteAtom] = readWriteAtoms<AddressSearchResult[] | null>(
  getRecentAddressesFromStorage(),
  (addresses, _get, set, baseAtom) => {
    set(baseAtom, addresses);
    setRecentAddressesToStorage(addresses);
  },
);
export const useGetRecentAddressesAtom = createValueHook(recentAddressesReadAtom);
export const useSetRecentAddressesWriteAtom = createSetterHook(recentAddressesWriteAtom);

/**
 * Only builds the new list; the caller has to write it. An older entry with the same ID is dropped
 * and the address goes to the end, which keeps the list oldest first: adding a new A to [A, B]
 * gives [B, A].
 */
export const getUpdatedUnsyncedAddresses = (address: Address): Address[] => [
  ...(store.get(unsyncedAddressesReadAtom) ?? []).filter((known) => known.entity_id !== address.entity_id),
  address,
];
/**
 * Search results are matched by place ID, not by `entity_id`. If there is no list yet, the result
 * stays null.
 */
export const getUpdatedRecentAddresses = ({ placeId }: Address): AddressSearchResult[] | null =>
  store.get(recentAddressesReadAtom)?.filter((known) => known.placeId !== placeId) ?? null;
/**
 * Puts a new result first. A result that is already known keeps its position, and the same list is
 * returned. A result without a place ID can't be recognised, so it is added each time.
 */
export function addToRecentAddresses(result: AddressSearchResult): AddressSearchResult[] {
  const known = store.get(recentAddressesReadAtom) ?? [];
  const isKnown = Boolean(result.placeId) && known.some(({ placeId }) => placeId === result.placeId);
  return isKnown ? known : [result, ...known];
}

/** A location on the map, or a saved address with a new map pin. */
type SelectedPlace = GeocodedLocation | (Address & { isSavedAddress: true });

/** Adds an address to the unsynced addresses, and removes it from the recent search results. */
export const unsyncedAddressWriteAtom = atom(null, (_get, set, selected: SelectedPlace | undefined) => {
  if (!selected) return;
  // A saved address is kept as it is, so its ID still matches the server's version and
  // `mergeAddresses` can replace that one. A plain location is first converted to an address,
  // which takes the place ID as its ID if the location has no `entity_id`.
  const isSaved = 'isSavedAddress' in selected && selected.isSavedAddress;
  const address = isSaved ? selected : mapReverseGeocodeToAddress(selected as GeocodedLocation);
  const recent = getUpdatedRecentAddresses(address);
  set(unsyncedAddressesWriteAtom, getUpdatedUnsyncedAddresses(address));
  set(recentAddressesWriteAtom, recent);
});
export const useAddToUnsyncedAddressesAtom = createSetterHook(unsyncedAddressWriteAtom);

export const removeUnsyncedAddressWriteAtom = atom(null, (get, set, id: string) => {
  // An address made from a location without any ID has an empty `entity_id`, so an empty ID would
  // remove it by accident.
  if (!id) return;
  // Accepts either kind of ID: an address goes if its place ID or its `entity_id` matches.
  const isOther = (address: Address) => address.placeId !== id && address.entity_id !== id;
  set(unsyncedAddressesWriteAtom, (get(unsyncedAddressesReadAtom) ?? []).filter(isOther));
});
export const useRemoveUnsyncedAddressesAtom = createSetterHook(removeUnsyncedAddressWriteAtom);

export const recentAddressWriteAtom = atom(null, (_get, set, result: AddressSearchResult | undefined) => {
  if (result) set(recentAddressesWriteAtom, addToRecentAddresses(result));
});
export const useAddToRecentAddressesAtom = createSetterHook(recentAddressWriteAtom);

/**
 * Uses the write atom rather than the base atom, so that null reaches the storage too.
 */
const clearUnsyncedAddresses = () => store.set(unsyncedAddressesWriteAtom, null);
const clearRecentAddresses = () => store.set(recentAddressesWriteAtom, null);
/**
 * These hooks return functions defined once in the module, so the reference stays the same between
 * renders and is fine as an effect dependency.
 */
export const useClearUnsyncedAddresses = () => clearUnsyncedAddresses;
export const useClearRecentAddresses = () => clearRecentAddresses;

/**
 * Reads the country once, without subscribing, for code that runs outside a component. The hook
 * below gives components the same order of preference: the app data first, then the onboarding
 * configuration, then an empty text.
 */
export const getCountryForAddressSelection = (): string =>
  store.get(appDataReadAtom)?.country || store.get(onboardingConfigReadAtom)?.country || '';
export function useCountryForAddressSelection(): string {
  const onboardingCountry = useCountryCodeFromOnboardingConfig();
  return useCountryCode() || onboardingCountry || '';
}

export async function getSavedAddresses(request: { countryCode: string; geolocation?: GeoPoint }): Promise<Address[]> {
  const { countryCode, geolocation } = request;
  // The location is optional and is sent as one text, such as '12.9,77.6' for latitude 12.9 and
  // longitude 77.6.
  const { item: items, current_address_id: currentId } = await Api.get({
    baseURL: apiEndpoints.getCustomerUrl(),
    endpoint: '/address',
    params: {
      no_app_code: true,
      countryCode,
      ...(Experiments.geoLocationOnboarding.isNewVariant() && { with_vosk: true }),
      ...(geolocation && { latlng: `${geolocation.lat},${geolocation.lng}` }),
    },
    read: asAddressBook,
  });
  // The server names one address as the current one. It is marked here as `isNearest`, so later
  // code needs no second value beside the list.
  return items.map((item) => ({ ...AddressModel({ ...item }), isNearest: item.entity_id === currentId }));
}

/**
 * The key holds the country but not the location, so a fetch with a location shares the cache
 * entry of a fetch without one.
 */
export const getSavedAddressesQueryKey = ({ countryCode }: { countryCode: string }) => [Queries.SAVED_ADDRESS, countryCode] as const;

/**
 * The query and the mutation both load through here, so they use the same key and the same check
 * on the customer.
 */
const fetchSavedAddresses = (request: { countryCode: string; geolocation?: GeoPoint }) =>
  fetchLatestIntoCache(getSavedAddressesQueryKey(request), () => rejectIfCustomerChanged(getSavedAddresses(request)));

export function useGetAddressesQuery() {
  const countryCode = useCountryForAddressSelection();
  const resetId = createValueHook(addressWithGeolocationResetReadAtom)();
  // Blanks the map pin of the reset address only in what this hook returns; the cached address
  // keeps its coordinates. The callback changes only with the ID, so the selection isn't repeated
  // at each render.
  const select = useCallback(
    (addresses: Address[]) =>
      addresses.map((address) => (resetId && address.entity_id === resetId ? { ...address, geo_lat: '', geo_lng: '' } : address)),
    [resetId],
  );
  // With an infinite stale time the list is not fetched again because of its age, and with an
  // infinite cache time it stays after the last screen using it has closed. A refresh has to be
  // asked for, for example with the mutation below. Nothing is fetched while the customer is
  // logged out.
  return useQuery({
    queryKey: getSavedAddressesQueryKey({ countryCode }),
    queryFn: () => fetchSavedAddresses({ countryCode }),
    select,
    enabled: useIsLoggedIn(),
    staleTime: Infinity,
    gcTime: Infinity,
  });
}

export const getAddressesMutation = mutationOptions({
  // The country is read when the mutation runs, not when the hook is created. The request may be
  // left out, in which case no location is sent.
  mutationFn: (request: { geolocation?: GeoPoint } | void) =>
    fetchSavedAddresses({ countryCode: getCountryForAddressSelection(), geolocation: request?.geolocation }),
});
export const useGetAddressesMutation = () => useMutation(getAddressesMutation);

/**
 * One shared empty list. A new `[]` at each render would count as a changed dependency in
 * `useMerged` and repeat the merge.
 */
const NONE: Address[] = [];
const useUnsynced = createValueHook(unsyncedAddressesReadAtom);
/**
 * While geolocation onboarding is inactive, the unsynced addresses are hidden, not deleted: the
 * atom and the storage keep them.
 */
export function useGetUnsyncedAddressesAtom(): Address[] | null {
  const unsynced = useUnsynced();
  return useIsGeolocationOnboardingActive() ? unsynced : NONE;
}
/**
 * Returns null for a missing or empty list, but an empty list if there are addresses and none is
 * in the current country.
 */
export function useGetUnsyncedAddressesByCountry(): Address[] | null {
  const countryCode = useCountryForAddressSelection();
  const unsynced = useGetUnsyncedAddressesAtom();
  return unsynced?.length ? filterAddressByCountry({ addresses: unsynced, countryCode }) : null;
}
export function useGetRecentAddressesByCountry(): AddressSearchResult[] | null {
  const countryCode = useCountryForAddressSelection();
  const recent = useGetRecentAddressesAtom();
  return recent?.length ? recent.filter((result) => result.countryCode === countryCode) : null;
}

/**
 * Merges saved and unsynced addresses. If an address is in both lists, the unsynced version is used, because its map pin is
 * newer. The selected address comes first.
 */
function mergeAddresses(saved: Address[], unsynced: Address[] | null, selectedId: string | undefined): Address[] {
  // The unsynced list goes first because the first of two entries with the same ID has to win. For
  // example, with address 2 unsynced, 1 and 2 saved and 1 selected, the merge gives [2, 1] with
  // the unsynced 2, and moving the selected one gives [1, 2].
  const merged = unsynced?.length ? removeDuplicatesBy([...unsynced, ...saved], 'entity_id') : saved;
  return selectedId ? moveToFront(merged, selectedId, 'entity_id') : merged;
}

function useMerged(saved: Address[]): Address[] {
  const unsynced = useGetUnsyncedAddressesByCountry();
  const selectedId = useGetSelectedAddressAtom()?.id;
  return useMemo(() => mergeAddresses(saved, unsynced, selectedId), [saved, unsynced, selectedId]);
}

export function useSavedAddresses(): Address[] {
  const countryCode = useCountryForAddressSelection();
  const { data } = useGetAddressesQuery();
  // The inner memo keeps the filtered list the same object until the data or country changes,
  // which the memo in `useMerged` depends on. Before the data has arrived, the filter gives an
  // empty list.
  return useMerged(useMemo(() => filterAddressByCountry({ addresses: data, countryCode }), [data, countryCode]));
}
/**
 * Searches the merged list, so an unsynced map pin is included. Returns null if the selected
 * address isn't among the addresses of the current country.
 */
export function useSelectedAddress(): Address | null {
  const addresses = useSavedAddresses();
  const id = useGetSelectedAddressAtom()?.id;
  return (id && filterAddressById({ addresses, id })) || null;
}
/**
 * Searches only the fetched addresses, so an address that exists only in the unsynced list is not
 * found.
 */
export function useSavedAddressById(id: string): Address | null {
  const { data } = useGetAddressesQuery();
  return (data && filterAddressById({ addresses: data, id })) || null;
}

// The addresses of the checkout
export const useGetAddressesAtom = createValueHook(addressesReadAtom);
export const useSetAddressesAtom = createSetterHook(addressesWriteAtom);
/**
 * The checkout list is taken as it is, without a filter by country; only the unsynced addresses
 * laid over it are filtered.
 */
export const useCheckoutSavedAddresses = (): Address[] => useMerged(useGetAddressesAtom() ?? NONE);
export function useAddressById(id: string): Address | null {
  const addresses = useGetAddressesAtom();
  return (id && addresses && filterAddressById({ addresses, id })) || null;
}
/**
 * Adds or replaces an address in the list of the checkout. If the server has saved the address under a new ID, `previousId` is
 * its old ID.
 */
export function updateAddress(address: Address, previousId = address.entity_id): void {
  // Matching both IDs lets an address that got a new ID from the server take the place of its old
  // entry instead of being added beside it.
  const isSameAddress = ({ entity_id: id }: Address) => id === address.entity_id || id === previousId;
  const addresses = store.get(addressesReadAtom) ?? [];
  const updated = addresses.some(isSameAddress)
    ? addresses.map((known) => (isSameAddress(known) ? address : known))
    : [...addresses, address];
  // If the list held both the old and the new ID, both entries have now become the same address.
  // For example, [A, B] with A saved as B turns into [B, B], and this step leaves one B.
  store.set(addressesWriteAtom, removeDuplicatesBy(updated, 'entity_id'));
}
/**
 * Removes the address from the checkout list and from the cached saved addresses, so that neither
 * still shows it. The key names no country, so it matches the cached lists of all countries.
 */
export function deleteAddress(id: string): void {
  // A missing list stays undefined, which makes the query client leave that entry alone. The atom
  // needs null instead, hence the fallback below.
  const removeFrom = (addresses?: Address[] | null) => addresses?.filter((known) => known.entity_id !== id);
  store.set(addressesWriteAtom, removeFrom(store.get(addressesReadAtom)) ?? null);
  queryClient.setQueriesData<Address[]>({ queryKey: [Queries.SAVED_ADDRESS] }, removeFrom);
}
const clearAddresses = () => store.set(addressesWriteAtom, null);
export const useUpdateAddress = () => updateAddress;
export const useDeleteAddress = () => deleteAddress;
export const useClearSavedAddresses = () => clearAddresses;

/** The delivery address of the order: the one that was last saved for the order, otherwise the selected address. */
export const orderAddressAtom = atom((get) => {
  const id = get(selectedAddressReadAtom)?.id;
  // The selected address is looked up in the checkout list alone, without unsynced addresses. The
  // result is null if nothing was saved for the order and that list lacks the selected ID.
  return get(lastUsedAddressReadAtom) ?? get(addressesReadAtom)?.find(({ entity_id }) => entity_id === id) ?? null;
});
export const useOrderAddress = createValueHook(orderAddressAtom);
