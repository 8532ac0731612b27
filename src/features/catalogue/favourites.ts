import { mutationOptions, useIsMutating, useMutation } from '@tanstack/react-query';
import { uniqBy } from 'es-toolkit/array/uniqBy';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { createSetterHook, createValueHook, fetchLatestInto, readWriteAtoms, store } from '@/core/atoms';
import { PreviousCustomerError } from '@/core/errors';
import { asIds, asRecord } from '@/core/records/readers';
import type { Id } from '@/core/records/server-values';
import { to } from '@/core/result';
import {
  getFavoritesFromStorage,
  getPreviousFavoritesFromStorage,
  setPreviousFavoritesToStorage,
  updateFavoritesInStorage,
} from '@/core/storage';
import { getCustomerId, getSignedInCustomer, rejectIfCustomerChanged } from '@/state/customer';
import { runMutation, runQuietly } from '@/state/query-client';

/** False if the latest list could not be stored on the device. The storage then contains an older list. */
let isStored = true;

/** The IDs of the customer's favourite products. Stored on the device. */
export const [__favoritesAtom, favoritesReadAtom, favoritesWriteAtom] = readWriteAtoms<Id[]>(
  getFavoritesFromStorage(),
  (ids, _get, set, baseAtom) => {
    set(baseAtom, ids);
    isStored = updateFavoritesInStorage(ids);
  },
);
export const useGetFavoritesAtom = createValueHook(favoritesReadAtom);
export const useSetFavoritesAtom = createSetterHook(favoritesWriteAtom);

/**
 * Returns the list on the device, which another browser window may have changed. If the latest list could not be stored, returns the list
 * in memory.
 */
const latestFavorites = (): Id[] => (isStored ? getFavoritesFromStorage() : store.get(favoritesReadAtom));

export const favoritesApi = () =>
  Api.get({
    baseURL: apiEndpoints.getCustomerUrl(),
    endpoint: '/fetchFavoriteProducts',
    read: asRecord({ data: asIds }, ['data']),
  });

const saveFavoritesApi = ({ productIds }: { productIds: Id[] }) =>
  Api.post({
    baseURL: apiEndpoints.getCustomerUrl(),
    endpoint: '/saveFavoriteProducts',
    postData: { product_ids: JSON.stringify(productIds) },
  });
export const useSaveFavoritesMutation = () => useMutation({ mutationFn: saveFavoritesApi });

/** Resolves when all changes have been sent. They are sent one after the other, so that the server ends up with the latest list. */
let saving: Promise<unknown> = Promise.resolve();

/**
 * True once the local list has been merged with the list on the server. From then on, each change sends the whole local list.
 * Before that, each change is applied to the list on the server, so that no favourites are lost.
 */
let isSynced = false;

function changeFavorites(change: (ids: Id[]) => Id[], run = runMutation): void {
  const productIds = change(latestFavorites());
  store.set(favoritesWriteAtom, productIds);
  const customerId = getCustomerId();
  if (!getSignedInCustomer()) return;
  const mutationFn = async () =>
    saveFavoritesApi({ productIds: isSynced ? productIds : change((await rejectIfCustomerChanged(favoritesApi())).data) });
  saving = saving.then(async () => {
    if (getCustomerId() === customerId) await to(run({ mutationFn }));
  });
}

/** Merges the lists: the local one first, then the products that only the server has. */
export const syncFavorites = (known: Id[], fetched: Id[]): Id[] => uniqBy([...known, ...fetched], String);

/**
 * Removes the favourites of the previous customer when another one signs in. They stay on the device after a logout,
 * but must not get into another account.
 */
export function removePreviousCustomerFavorites(): void {
  const previous = getPreviousFavoritesFromStorage();
  const customer = getSignedInCustomer();
  if (!previous || !customer) return;
  setPreviousFavoritesToStorage(null);
  if (previous.customerId === String(customer.id)) return;
  const previousIds = new Set(previous.productIds.map(String));
  store.set(
    favoritesWriteAtom,
    latestFavorites().filter((id) => !previousIds.has(String(id))),
  );
}

/** Stores which customer the favourites on the device belong to. Call this before signing the customer out. */
export function saveFavoritesOwner(customerId: Id): void {
  removePreviousCustomerFavorites();
  isSynced = false;
  setPreviousFavoritesToStorage({ customerId: String(customerId), productIds: latestFavorites() });
}

/** True if the list on the server couldn't be loaded. An empty local list then doesn't mean that there are no favourites. */
const [, haveFavoritesFailedReadAtom, haveFavoritesFailedWriteAtom] = readWriteAtoms(false);
export const useHaveFavoritesFailed = createValueHook(haveFavoritesFailedReadAtom);

/** Merges the favourites on the device with those on the server. */
export const favoritesSyncMutation = mutationOptions({
  mutationKey: ['favorites'],
  async mutationFn() {
    removePreviousCustomerFavorites();
    const fetchFavorites = () => rejectIfCustomerChanged(saving.then(favoritesApi));
    const [error] = await to(
      fetchLatestInto(favoritesReadAtom, fetchFavorites, ({ data }) => {
        isSynced = true;
        const productIds = syncFavorites(latestFavorites(), data);
        if (productIds.length) changeFavorites(() => productIds, runQuietly);
      }),
    );
    // An error for the previous customer says nothing about the favourites of the current customer.
    if (!(error instanceof PreviousCustomerError)) store.set(haveFavoritesFailedWriteAtom, Boolean(error));
    if (error) throw error;
    await saving;
  },
});
/** Returns true while the favourites are syncing. An empty local list then doesn't mean that there are no favourites. */
export const useAreFavoritesLoading = (): boolean => useIsMutating({ mutationKey: favoritesSyncMutation.mutationKey }) > 0;
/** For the favourites screen. It shows errors itself, so they don't open the error popup. */
export const useFavoritesSyncMutation = () => useMutation({ ...favoritesSyncMutation, onError: () => undefined });

function addFavorite(id: Id): void {
  removePreviousCustomerFavorites();
  if (id) changeFavorites((ids) => [id, ...ids.filter((known) => String(known) !== String(id))]);
}
function removeFavorite(id: Id): void {
  removePreviousCustomerFavorites();
  if (id) changeFavorites((ids) => ids.filter((known) => String(known) !== String(id)));
}
export const useFavorites = () => ({ favorites: useGetFavoritesAtom(), addFavorite, removeFavorite });
