import { mutationOptions, useMutation, useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { AppStrings } from '@/core/app-strings';
import { fetchLatestInto, store } from '@/core/atoms';
import { Queries, StorageKeys } from '@/core/constants';
import { GlobalError, hasNoResponse, markNoResponse } from '@/core/errors';
import type { CartItemModel, CartModel as Cart } from '@/core/records/cart';
import { asAnyRecord, asListOf, asText } from '@/core/records/readers';
import { to } from '@/core/result';
import {
  getExpressDeliveryTimeFromStorage,
  getObjectFromStorage,
  saveExpressDeliveryTimeToStorage,
  saveObjectToStorage,
} from '@/core/storage';
import { showInfoToast } from '@/design-system/toasts';
import { otherWindows } from '@/platform/other-windows';
import { cartReadAtom, cartWriteAtom } from '@/state/cart';
import { rejectIfCustomerChanged } from '@/state/customer';
import { getDeliveryTimeToRemember, klvDailyReadAtom } from '@/state/delivery-time';
import { clearGiftChoice } from '@/state/gift-choice';
import { queryClient, runQuietly } from '@/state/query-client';
import { factoryStandardSlotInfoReadAtom } from '@/state/store-slots';
import {
  clearUnconfirmedOrder,
  getUnconfirmedOrder,
  isCartEmptied,
  isOrderUnconfirmed,
  resolveUnconfirmedOrder,
} from '@/state/unconfirmed-order';

import { CartModel, asCart } from './cart-model';

export const CART_QUERY_KEY = [Queries.GET_CART] as const;
// Keep the cart in the cache even while no screen uses it. Otherwise, the cart screen would fetch it again.
queryClient.setQueryDefaults(CART_QUERY_KEY, { staleTime: Infinity, gcTime: Infinity });

const errorConfig = { title: AppStrings.errors.CART, actionText: AppStrings.product.CLOSE };
const baseURL = () => apiEndpoints.getCartUrl();

export const getCartApi = () => rejectIfCustomerChanged(Api.get({ baseURL: baseURL(), errorConfig, read: asAnyRecord }));
export const addToCartApi = (postData: { qty: number; product: string; clear: 0 }) =>
  rejectIfCustomerChanged(Api.post({ baseURL: baseURL(), endpoint: '/add', postData, errorConfig, read: asAnyRecord }));
export const updateCartApi = (postData: { qty: number; product: string; id: string }) =>
  rejectIfCustomerChanged(Api.post({ baseURL: baseURL(), endpoint: '/updateItemOptions', postData, errorConfig, read: asAnyRecord }));
export const deleteCartItemApi = (postData: { item_id: string; product: string }) =>
  rejectIfCustomerChanged(Api.post({ baseURL: baseURL(), endpoint: '/delete', postData, errorConfig, read: asAnyRecord }));
export const resetCartApi = () => rejectIfCustomerChanged(Api.post({ baseURL: baseURL(), endpoint: '/resetCart', postData: {} }));

/** Counts how many times the local cart may have become outdated, for example after a failed change. */
let invalidations = 0;
/** Value of `invalidations` when the local cart was last up to date. If `invalidations` is higher now, the local cart is stale. */
let appliedInvalidations = 0;

/** Replaces the cart in the atom and in the query cache. */
function writeCart(cart: Cart | null, includedInvalidations = invalidations): void {
  appliedInvalidations = includedInvalidations;
  store.set(cartWriteAtom, cart);
  queryClient.setQueryData(CART_QUERY_KEY, cart);
}
export function publishCart(cart: Cart, includedInvalidations?: number): void {
  writeCart(cart, includedInvalidations);
  otherWindows.notify();
}

/** Changes only the coupon. The coupon response contains no cart items, so a stale cart stays stale. */
export function publishCoupon(coupon: string): void {
  const cart = store.get(cartReadAtom);
  if (cart) publishCart({ ...cart, coupon }, appliedInvalidations);
}

/** Clears a cached cart that no longer matches the server, for example after the end of a session. The cart is null until it is fetched. */
export const clearCartState = (): void => writeCart(null);

/** If KLV Daily delivers in the standard slot, assigns its items to the store that serves this slot. */
export function updateKlvdAvailability(
  items: CartItemModel[],
  { isInStandardSlot, isMiniFactoryAsFactory }: { isInStandardSlot: boolean; isMiniFactoryAsFactory: boolean },
): CartItemModel[] {
  return items.map((item) => {
    if (!item.klvd_store || !isInStandardSlot) return { ...item };
    return { ...item, klvd_store: false, [isMiniFactoryAsFactory ? 'mini_factory' : 'standard_store']: true };
  });
}

/** Creates the error for an invalid response. It is handled like a missing response, because the server may have made the change. */
const createInvalidResponseError = (message = '') =>
  markNoResponse(new GlobalError({ ...errorConfig, message: message || AppStrings.errors.SOMETHING_WENT_WRONG }));

function parseCart(response: unknown): Cart {
  const cart = asCart(response);
  if (!cart) throw createInvalidResponseError();
  return cart;
}

function parseCartWithStores(response: unknown): Cart {
  const cart = parseCart(response);
  const products = updateKlvdAvailability(cart.products, {
    isInStandardSlot: Boolean(store.get(klvDailyReadAtom)?.use_standard_slot),
    isMiniFactoryAsFactory: Boolean(store.get(factoryStandardSlotInfoReadAtom)?.isMiniFactoryAsFactory),
  });
  return { ...cart, products };
}

function showMessage({ toastMessage }: Cart): void {
  if (toastMessage) showInfoToast({ message: toastMessage });
}

/** Stores the promised delivery times of express items. Clears them when the cart has no products. */
function saveExpressDeliveryTime(cart: Cart, keepExisting: boolean): void {
  const storedTimes = getExpressDeliveryTimeFromStorage();
  const entries = cart.products.flatMap((item) => {
    if (keepExisting && storedTimes[item.entity_id]) return [];
    // Store no new time for a product that is in the cart twice, once as an add-on. Both items have the same `entity_id`, but
    // can have different delivery times. With one time for both, the slower item would seem to have lost its express delivery.
    if (cart.products.some((other) => other !== item && other.entity_id === item.entity_id)) return [];
    const deliveryTime = item.express_store || item.mini_factory ? getDeliveryTimeToRemember(item) : '';
    return deliveryTime ? [[item.entity_id, { entityId: item.entity_id, deliveryTime, isExpress: true }]] : [];
  });
  saveExpressDeliveryTimeToStorage(cart.products.length ? { ...storedTimes, ...Object.fromEntries(entries) } : {});
}

async function getCart(read: (response: unknown) => Cart, show: (cart: Cart) => void = () => undefined): Promise<Cart> {
  const fetchCart = async () => {
    const [order, includedInvalidations] = [getUnconfirmedOrder(), invalidations];
    return { order, includedInvalidations, cart: read(await getCartApi()) };
  };
  const { cart } = await fetchLatestInto(cartReadAtom, fetchCart, (response) => {
    resolveUnconfirmedOrder(response.order, response.cart);
    // If the cart was invalidated after this request was sent, the response may be outdated. The cart stays stale then.
    writeCart(response.cart, response.includedInvalidations);
    show(response.cart);
  });
  return cart;
}

export const getCartMutation = mutationOptions({ mutationFn: () => getCart(parseCartWithStores, showMessage) });
export const useGetCartMutation = () => useMutation(getCartMutation);

/**
 * Refetches the cart if the local cart is missing or may be outdated, for example after a failed change or an order without a
 * response. Otherwise, resolves to null.
 */
export const refetchStaleCart = async (): Promise<Cart | null> =>
  !store.get(cartReadAtom) || appliedInvalidations < invalidations || isOrderUnconfirmed() ? runQuietly(getCartMutation) : null;

/** Marks the cart as stale and refetches it. If that fails, the cart screen or the next cart change retries. */
export function invalidateCart(): void {
  invalidations += 1;
  void to(refetchStaleCart());
}

/** The running request that clears the cart. Other changes wait for it, because it would also remove a product that is added meanwhile. */
let pendingClear: Promise<unknown> = Promise.resolve();

/**
 * Refetches a stale cart, and returns false if the change doesn't fit the refetched cart: the item to change may be gone with
 * the last order, or the product to add may already be in the cart.
 */
async function refetchCartAndCheckChange({ entityId, cartItemId }: Omit<CartChange, 'qty'>): Promise<boolean> {
  await pendingClear;
  const [error, cart] = await to(refetchStaleCart());
  // Stop if the cart request got no usable response, for example after a lost connection: the product may already be in the cart.
  // If the server has rejected the cart request, send the change anyway. The server then accepts the change or returns the reason.
  if (error && hasNoResponse(error)) throw error;
  if (!cart) return true;
  return cartItemId
    ? cart.allProducts.some((item) => item.cart_item_id === cartItemId)
    : !cart.allProducts.some((item) => item.entity_id === entityId);
}

/** Provides the cart to the cart screen. `writeCart` also updates this query. */
export const useCartQuery = () => useQuery({ queryKey: CART_QUERY_KEY, queryFn: () => getCart(parseCart) });

interface CartChange {
  qty: number;
  entityId: string;
  minSaleQty?: number;
  /** Empty if the product is not in the cart yet. */
  cartItemId: string;
}

/** Clears the unconfirmed order and the gift choice of the emptied cart, so that they don't affect the next order. */
function clearOrderState(): void {
  clearUnconfirmedOrder();
  clearGiftChoice();
}

function publishChange(response: unknown, keepExistingTimes: boolean): void {
  const cart = parseCartWithStores(response);
  publishCart(cart);
  if (isCartEmptied(cart)) clearOrderState();
  saveExpressDeliveryTime(cart, keepExistingTimes);
  showMessage(cart);
}

/**
 * Adds a product or changes the quantity of a cart item. Returns the server's response, or undefined if the change no
 * longer fits the current cart.
 */
export async function updateCart({ qty, entityId, minSaleQty, cartItemId }: CartChange): Promise<unknown> {
  if (!(await refetchCartAndCheckChange({ entityId, cartItemId }))) return undefined;
  const response = await (cartItemId
    ? updateCartApi({ qty, product: entityId, id: cartItemId })
    : addToCartApi({ qty: minSaleQty || qty, product: entityId, clear: 0 }));
  const { allProducts, errorMessage } = parseCart(response);
  // The cart must contain at least this product now. If it is empty, the change has failed: the product may be sold out.
  if (!allProducts.length) throw createInvalidResponseError(errorMessage);
  publishChange(response, true);
  return response;
}
export const useUpdateCartApi = () => updateCart;

export async function deleteFromCart({ entityId, cartItemId }: Omit<CartChange, 'qty'>): Promise<unknown> {
  if (!(await refetchCartAndCheckChange({ entityId, cartItemId }))) return undefined;
  const response = await deleteCartItemApi({ item_id: cartItemId, product: entityId });
  publishChange(response, false);
  return response;
}
export const useDeleteFromCartApi = () => deleteFromCart;

function publishNewCart(response: unknown): void {
  clearOrderState();
  publishCart(CartModel(response));
  saveExpressDeliveryTimeToStorage({});
}

export const clearCartMutation = mutationOptions({
  async mutationFn() {
    const running = resetCartApi();
    pendingClear = to(running);
    const response = await running;
    publishNewCart(response);
    return response;
  },
});
export const useClearCart = () => useMutation(clearCartMutation);

const getItemIds = ({ allProducts }: Cart): string[] => allProducts.map(({ cart_item_id, entity_id }) => `${cart_item_id} ${entity_id}`);

/** Stores the IDs of the items to order. `clearOrderedCart` needs them after the payment, even if the app has restarted in between. */
export function saveOrderedItems(): void {
  const cart = store.get(cartReadAtom);
  if (cart) saveObjectToStorage(StorageKeys.ORDERED_CART_ITEM_IDS, getItemIds(cart));
}

/**
 * Clears the cart after an order, unless it contains other items: another window or device may have started the next
 * cart before the order was paid.
 */
async function clearCartIfUnchanged(): Promise<void> {
  const orderedIds = asListOf(asText)(getObjectFromStorage(StorageKeys.ORDERED_CART_ITEM_IDS)) ?? [];
  const [, response] = await to(getCartApi());
  const cart = asCart(response);
  const canClear = cart && getItemIds(cart).every((item) => orderedIds.includes(item));
  await to(canClear ? runQuietly(clearCartMutation) : runQuietly(getCartMutation));
}

/** Shows an empty cart immediately after an order, then clears the cart on the server if it contains no new items. */
export function clearOrderedCart(): void {
  publishNewCart({});
  pendingClear = clearCartIfUnchanged();
}
