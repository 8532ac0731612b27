import { mutationOptions, useIsMutating, useMutation } from '@tanstack/react-query';
import { uniqBy } from 'es-toolkit/array/uniqBy';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { createSetterHook, createValueHook, fetchLatestInto, readWriteAtoms, store } from '@/core/atoms';
import { FormerShopperError } from '@/core/errors';
import { asIds, asRecord } from '@/core/records/readers';
import type { Id } from '@/core/records/server-values';
import { to } from '@/core/result';
import {
  getFavoritesFromStorage,
  getFormerFavoritesFromStorage,
  setFormerFavoritesToStorage,
  updateFavoritesInStorage,
} from '@/core/storage';
import { getCustomerId, getSignedInCustomer, whileSameShopper } from '@/state/customer';
import { runMutation, runQuietly } from '@/state/query-client';

/** A phone without room for the list keeps the one before. */
let isStored = true;

/** Products that the shopper keeps coming back to, newest first; kept on the phone. */
export const [__favoritesAtom, favoritesReadAtom, favoritesWriteAtom] = readWriteAtoms<Id[]>(
  getFavoritesFromStorage(),
  (ids, _get, set, baseAtom) => {
    set(baseAtom, ids);
    isStored = updateFavoritesInStorage(ids);
  },
);
export const useGetFavoritesAtom = createValueHook(favoritesReadAtom);
export const useSetFavoritesAtom = createSetterHook(favoritesWriteAtom);

/** Each change starts from what is stored: another window may have changed that since. */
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

/** Until the shop has been told, its own list is an old one. It is told one change after the other, so that the last one stands. */
let saving: Promise<unknown> = Promise.resolve();

/** Whether the phone's list holds all of the shop's, and may take its place. Before that, a press changes the one there. */
let isJoined = false;

function changeFavorites(change: (ids: Id[]) => Id[], run = runMutation): void {
  const productIds = change(latestFavorites());
  store.set(favoritesWriteAtom, productIds);
  const customerId = getCustomerId();
  if (!getSignedInCustomer()) return;
  const mutationFn = async () =>
    saveFavoritesApi({ productIds: isJoined ? productIds : change((await whileSameShopper(favoritesApi())).data) });
  saving = saving.then(async () => {
    if (getCustomerId() === customerId) await to(run({ mutationFn }));
  });
}

/** The phone's list first, then what only the server knows. */
export const syncFavorites = (known: Id[], fetched: Id[]): Id[] => uniqBy([...known, ...fetched], String);

/** The list stays on the phone when its customer leaves, yet it must not get into another one's account. */
export function dropFormersFavorites(): void {
  const former = getFormerFavoritesFromStorage();
  const customer = getSignedInCustomer();
  if (!former || !customer) return;
  setFormerFavoritesToStorage(null);
  if (former.customerId === String(customer.id)) return;
  const left = new Set(former.productIds.map(String));
  store.set(
    favoritesWriteAtom,
    latestFavorites().filter((id) => !left.has(String(id))),
  );
}

/** Remembers whose favourites stay behind. */
export function leaveFavorites(customerId: Id): void {
  dropFormersFavorites();
  isJoined = false;
  setFormerFavoritesToStorage({ customerId: String(customerId), productIds: latestFavorites() });
}

/** Whether the server's list could not be read: an empty one on the phone then says nothing. */
const [, areFavoritesUnreadReadAtom, areFavoritesUnreadWriteAtom] = readWriteAtoms(false);
export const useAreFavoritesUnread = createValueHook(areFavoritesUnreadReadAtom);

/** Brings the phone's list and the server's together. */
export const favoritesSyncMutation = mutationOptions({
  mutationKey: ['favorites'],
  async mutationFn() {
    dropFormersFavorites();
    const fetchFavorites = () => whileSameShopper(saving.then(favoritesApi));
    const [error] = await to(
      fetchLatestInto(favoritesReadAtom, fetchFavorites, ({ data }) => {
        isJoined = true;
        const productIds = syncFavorites(latestFavorites(), data);
        if (productIds.length) changeFavorites(() => productIds, runQuietly);
      }),
    );
    // That a former shopper's list could not be read says nothing of this one's.
    if (!(error instanceof FormerShopperError)) store.set(areFavoritesUnreadWriteAtom, Boolean(error));
    if (error) throw error;
    await saving;
  },
});
/** Whether the server's list is on its way: until then nobody knows that there are none. */
export const useAreFavoritesAwaited = (): boolean => useIsMutating({ mutationKey: favoritesSyncMutation.mutationKey }) > 0;
/** Who asks again sees by the page whether it went well. */
export const useFavoritesSyncMutation = () => useMutation({ ...favoritesSyncMutation, onError: () => undefined });

function addFavorite(id: Id): void {
  dropFormersFavorites();
  if (id) changeFavorites((ids) => [id, ...ids.filter((known) => String(known) !== String(id))]);
}
function removeFavorite(id: Id): void {
  dropFormersFavorites();
  if (id) changeFavorites((ids) => ids.filter((known) => String(known) !== String(id)));
}
export const useFavorites = () => ({ favorites: useGetFavoritesAtom(), addFavorite, removeFavorite });
