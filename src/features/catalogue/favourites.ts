import { mutationOptions, useMutation } from '@tanstack/react-query';
import { uniqBy } from 'es-toolkit/array/uniqBy';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { cellFamily, fillCell, reading, store, writing } from '@/core/cells';
import { FormerShopperError } from '@/core/errors';
import { asId, asListOf, asRecord, orNone } from '@/core/records/readers';
import type { Id } from '@/core/records/server-values';
import { to } from '@/core/result';
import {
  getFavoritesFromStorage,
  getFormerFavoritesFromStorage,
  setFormerFavoritesToStorage,
  updateFavoritesInStorage,
} from '@/core/storage';
import { getSignedInCustomer, whileSameShopper } from '@/state/customer';
import { runMutation } from '@/state/query-client';

/** Products that the shopper keeps coming back to, newest first; kept on the phone. */
export const [__favoritesAtom, favoritesReadAtom, favoritesWriteAtom] = cellFamily<Id[]>(
  getFavoritesFromStorage(),
  (ids, _get, set, cell) => {
    set(cell, ids);
    updateFavoritesInStorage(ids);
  },
);
export const useGetFavoritesAtom = reading(favoritesReadAtom);
export const useSetFavoritesAtom = writing(favoritesWriteAtom);

export const favoritesApi = () =>
  Api.get({
    baseURL: apiEndpoints.getCustomerUrl(),
    endpoint: '/fetchFavoriteProducts',
    read: asRecord({ data: orNone(asListOf(asId)) }, ['data']),
  });

const favoritesSaving = mutationOptions({
  mutationFn: ({ productIds }: { productIds: Id[] }) =>
    Api.post({
      baseURL: apiEndpoints.getCustomerUrl(),
      endpoint: '/saveFavoriteProducts',
      postData: { product_ids: JSON.stringify(productIds) },
    }),
});
export const useSaveFavoritesMutation = () => useMutation(favoritesSaving);

/** Until the shop has been told, its own list is an old one. */
let saving: Promise<unknown> = Promise.resolve();

function changeFavorites(productIds: Id[]): void {
  store.set(favoritesWriteAtom, productIds);
  if (getSignedInCustomer()) saving = Promise.all([saving, to(runMutation(favoritesSaving, { productIds }))]);
}

/** The phone's list first, then what only the server knows. */
export const syncFavorites = (known: Id[], fetched: (Id | null)[] | undefined): Id[] =>
  uniqBy([...known, ...(Array.isArray(fetched) ? fetched : []).filter((id): id is Id => Boolean(id))], String);

/** The list stays on the phone when its customer leaves, yet it must not get into another one's account. */
function dropFormersFavorites(): void {
  const former = getFormerFavoritesFromStorage();
  const customer = getSignedInCustomer();
  if (!former || !customer) return;
  setFormerFavoritesToStorage(null);
  if (former.customerId === String(customer.id)) return;
  const left = new Set(former.productIds.map(String));
  store.set(favoritesWriteAtom, store.get(favoritesReadAtom).filter((id) => !left.has(String(id))));
}

/** Remembers whose favourites stay behind. */
export function leaveFavorites(customerId: Id): void {
  dropFormersFavorites();
  setFormerFavoritesToStorage({ customerId: String(customerId), productIds: store.get(favoritesReadAtom) });
}

/** Whether the server's list could not be read: an empty one on the phone then says nothing. */
const [, areFavoritesUnreadReadAtom, areFavoritesUnreadWriteAtom] = cellFamily(false);
export const useAreFavoritesUnread = reading(areFavoritesUnreadReadAtom);

/** Brings the phone's list and the server's together. */
export const favoritesSync = mutationOptions({
  async mutationFn() {
    dropFormersFavorites();
    const ask = () => whileSameShopper(saving.then(favoritesApi));
    const [error] = await to(
      fillCell(favoritesReadAtom, ask, ({ data }) => {
        const productIds = syncFavorites(getFavoritesFromStorage(), data);
        if (productIds.length) changeFavorites(productIds);
      }),
    );
    // That a former shopper's list could not be read says nothing of this one's.
    if (!(error instanceof FormerShopperError)) store.set(areFavoritesUnreadWriteAtom, Boolean(error));
    if (error) throw error;
    await saving;
  },
});
/** Who asks again sees by the page whether it went well. */
export const useFavoritesSyncMutation = () => useMutation({ ...favoritesSync, onError: () => undefined });

function addFavorite(id: Id): void {
  dropFormersFavorites();
  if (id) changeFavorites([id, ...store.get(favoritesReadAtom)]);
}
function removeFavorite(id: Id): void {
  dropFormersFavorites();
  if (id) changeFavorites(store.get(favoritesReadAtom).filter((known) => String(known) !== String(id)));
}
export const useFavorites = () => ({ favorites: useGetFavoritesAtom(), addFavorite, removeFavorite });
