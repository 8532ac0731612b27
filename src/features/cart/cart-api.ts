import { mutationOptions, useMutation, useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { AppStrings } from '@/core/app-strings';
import { fetchLatestInto, store } from '@/core/atoms';
import { Queries, StorageKeys } from '@/core/constants';
import { GlobalError, isUnanswered, withoutAnswer } from '@/core/errors';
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
import { whileSameShopper } from '@/state/customer';
import { getRememberedTimeOfLine, klvDailyReadAtom } from '@/state/delivery-time';
import { forgetGiftChoice } from '@/state/gift-choice';
import { queryClient, runQuietly } from '@/state/query-client';
import { factoryStandardSlotInfoReadAtom } from '@/state/store-slots';
import {
  forgetUnansweredOrder,
  getUnansweredOrder,
  isCartEmptied,
  isOrderUnanswered,
  resolveUnansweredOrder,
} from '@/state/unanswered-order';

import { CartModel, asCart } from './cart-model';

export const CART_QUERY_KEY = [Queries.GET_CART] as const;
// Also before a screen has shown the cart: it would else be forgotten, and asked for again.
queryClient.setQueryDefaults(CART_QUERY_KEY, { staleTime: Infinity, gcTime: Infinity });

const errorConfig = { title: AppStrings.errors.CART, actionText: AppStrings.product.CLOSE };
const baseURL = () => apiEndpoints.getCartUrl();

export const getCartApi = () => whileSameShopper(Api.get({ baseURL: baseURL(), errorConfig, read: asAnyRecord }));
export const addToCartApi = (postData: { qty: number; product: string; clear: 0 }) =>
  whileSameShopper(Api.post({ baseURL: baseURL(), endpoint: '/add', postData, errorConfig, read: asAnyRecord }));
export const updateCartApi = (postData: { qty: number; product: string; id: string }) =>
  whileSameShopper(Api.post({ baseURL: baseURL(), endpoint: '/updateItemOptions', postData, errorConfig, read: asAnyRecord }));
export const deleteCartItemApi = (postData: { item_id: string; product: string }) =>
  whileSameShopper(Api.post({ baseURL: baseURL(), endpoint: '/delete', postData, errorConfig, read: asAnyRecord }));
export const resetCartApi = () => whileSameShopper(Api.post({ baseURL: baseURL(), endpoint: '/resetCart', postData: {} }));

/** How often the shop may have come to another cart than stands here, and how many of these times were before the answer that does. */
let invalidations = 0;
let settledInvalidations = 0;

/** Replaces the cart in both of its homes. */
function writeCart(cart: Cart | null, settles = invalidations): void {
  settledInvalidations = settles;
  store.set(cartWriteAtom, cart);
  queryClient.setQueryData(CART_QUERY_KEY, cart);
}
export function publishCart(cart: Cart, settles?: number): void {
  writeCart(cart, settles);
  otherWindows.tell();
}

/** The shop has told of the coupon alone: a stale cart stays stale. */
export function publishCoupon(coupon: string): void {
  const cart = store.get(cartReadAtom);
  if (cart) publishCart({ ...cart, coupon }, settledInvalidations);
}

/** What stands here is not the cart of whoever shops now. Until the shop tells, nobody knows that one. */
export const forgetCart = (): void => writeCart(null);

/** Where the daily store delivers in the standard slot, its lines belong to the store of that slot. */
export function updateKlvdAvailability(
  lines: CartItemModel[],
  { isInStandardSlot, isMiniFactoryAsFactory }: { isInStandardSlot: boolean; isMiniFactoryAsFactory: boolean },
): CartItemModel[] {
  return lines.map((line) => {
    if (!line.klvd_store || !isInStandardSlot) return { ...line };
    return { ...line, klvd_store: false, [isMiniFactoryAsFactory ? 'mini_factory' : 'standard_store']: true };
  });
}

/** Nobody can tell from such an answer what the shop has done. */
const unreadable = (message = '') =>
  withoutAnswer(new GlobalError({ ...errorConfig, message: message || AppStrings.errors.SOMETHING_WENT_WRONG }));

function shapeCart(answer: unknown): Cart {
  const cart = asCart(answer);
  if (!cart) throw unreadable();
  return cart;
}

function readCart(answer: unknown): Cart {
  const cart = shapeCart(answer);
  const products = updateKlvdAvailability(cart.products, {
    isInStandardSlot: Boolean(store.get(klvDailyReadAtom)?.use_standard_slot),
    isMiniFactoryAsFactory: Boolean(store.get(factoryStandardSlotInfoReadAtom)?.isMiniFactoryAsFactory),
  });
  return { ...cart, products };
}

function showMessage({ toastMessage }: Cart): void {
  if (toastMessage) showInfoToast({ message: toastMessage });
}

/** Remembers which delivery time each quickly delivered line was given, until the cart has no goods. */
function saveExpressDeliveryTime(cart: Cart, keepsKnown: boolean): void {
  const remembered = getExpressDeliveryTimeFromStorage();
  const entries = cart.products.flatMap((line) => {
    if (keepsKnown && remembered[line.entity_id]) return [];
    // Goods and add-on of one product may come at different times: neither has lost the other's.
    if (cart.products.some((other) => other !== line && other.entity_id === line.entity_id)) return [];
    const deliveryTime = line.express_store || line.mini_factory ? getRememberedTimeOfLine(line) : '';
    return deliveryTime ? [[line.entity_id, { entityId: line.entity_id, deliveryTime, isExpress: true }]] : [];
  });
  saveExpressDeliveryTimeToStorage(cart.products.length ? { ...remembered, ...Object.fromEntries(entries) } : {});
}

async function getCart(read: (answer: unknown) => Cart, show: (cart: Cart) => void = () => undefined): Promise<Cart> {
  const fetchCart = async () => {
    const [order, settles] = [getUnansweredOrder(), invalidations];
    return { order, settles, cart: read(await getCartApi()) };
  };
  const { cart } = await fetchLatestInto(cartReadAtom, fetchCart, (answer) => {
    resolveUnansweredOrder(answer.order, answer.cart);
    // What was asked for before the last invalidation doesn't settle it.
    writeCart(answer.cart, answer.settles);
    show(answer.cart);
  });
  return cart;
}

export const getCartMutation = mutationOptions({ mutationFn: () => getCart(readCart, showMessage) });
export const useGetCartMutation = () => useMutation(getCartMutation);

/** Fetches the cart where nobody can tell what the shop has: before its first answer, and after a lost one to an order or a change. */
export const refetchStaleCart = async (): Promise<Cart | null> =>
  !store.get(cartReadAtom) || settledInvalidations < invalidations || isOrderUnanswered() ? runQuietly(getCartMutation) : null;

/** The shop is asked at once. Where that fails, the page of the cart asks again, and so does the next change. */
export function invalidateCart(): void {
  invalidations += 1;
  void to(refetchStaleCart());
}

/** A cart that is being emptied would lose what is put into it meanwhile. */
let pendingReset: Promise<unknown> = Promise.resolve();

/** The line that is to change may have gone with the last order, and what is to be added be there already. */
async function isAsShown({ entityId, cartItemId }: Omit<CartChange, 'qty'>): Promise<boolean> {
  await pendingReset;
  const [error, cart] = await to(refetchStaleCart());
  // A shop that refuses to tell may still take the change, and tells so by itself.
  if (error && isUnanswered(error)) throw error;
  if (!cart) return true;
  return cartItemId
    ? cart.allProducts.some((line) => line.cart_item_id === cartItemId)
    : !cart.allProducts.some((line) => line.entity_id === entityId);
}

/** The cart screen's own reading; every writer above keeps it filled. */
export const useCartQuery = () => useQuery({ queryKey: CART_QUERY_KEY, queryFn: () => getCart(shapeCart) });

interface CartChange {
  qty: number;
  entityId: string;
  minSaleQty?: number;
  /** Empty for a product that is not in the cart. */
  cartItemId: string;
}

/** What was begun with a cart that the shopper has emptied is no part of the next one. */
function forgetAllOfOrder(): void {
  forgetUnansweredOrder();
  forgetGiftChoice();
}

function publishChange(answer: unknown, keepsKnownTimes: boolean): void {
  const cart = readCart(answer);
  publishCart(cart);
  if (isCartEmptied(cart)) forgetAllOfOrder();
  saveExpressDeliveryTime(cart, keepsKnownTimes);
  showMessage(cart);
}

/** Adds a product or sets the quantity of its line; gives the server's own answer, or nothing where the shop has it other than shown. */
export async function updateCart({ qty, entityId, minSaleQty, cartItemId }: CartChange): Promise<unknown> {
  if (!(await isAsShown({ entityId, cartItemId }))) return undefined;
  const answer = await (cartItemId
    ? updateCartApi({ qty, product: entityId, id: cartItemId })
    : addToCartApi({ qty: minSaleQty || qty, product: entityId, clear: 0 }));
  const { allProducts, errorMessage } = shapeCart(answer);
  // Something has just been put into it, unless it has sold out meanwhile.
  if (!allProducts.length) throw unreadable(errorMessage);
  publishChange(answer, true);
  return answer;
}
export const useUpdateCartApi = () => updateCart;

export async function deleteFromCart({ entityId, cartItemId }: Omit<CartChange, 'qty'>): Promise<unknown> {
  if (!(await isAsShown({ entityId, cartItemId }))) return undefined;
  const answer = await deleteCartItemApi({ item_id: cartItemId, product: entityId });
  publishChange(answer, false);
  return answer;
}
export const useDeleteFromCartApi = () => deleteFromCart;

function publishNewCart(answer: unknown): void {
  forgetAllOfOrder();
  publishCart(CartModel(answer));
  saveExpressDeliveryTimeToStorage({});
}

export const clearCartMutation = mutationOptions({
  async mutationFn() {
    const running = resetCartApi();
    pendingReset = to(running);
    const answer = await running;
    publishNewCart(answer);
    return answer;
  },
});
export const useClearCart = () => useMutation(clearCartMutation);

const getLines = ({ allProducts }: Cart): string[] => allProducts.map(({ cart_item_id, entity_id }) => `${cart_item_id} ${entity_id}`);

/** Notes what is ordered as the order goes out; it may be paid after another start of the app. */
export function saveOrderedLines(): void {
  const cart = store.get(cartReadAtom);
  if (cart) saveObjectToStorage(StorageKeys.ORDERED_LINES, getLines(cart));
}

/** The cart of an order can go, but not the next one, which another window or phone may have begun before it was paid. */
async function clearUnlessNextBegun(): Promise<void> {
  const ordered = asListOf(asText)(getObjectFromStorage(StorageKeys.ORDERED_LINES)) ?? [];
  const [, answer] = await to(getCartApi());
  const cart = asCart(answer);
  const canGo = cart && getLines(cart).every((line) => ordered.includes(line));
  await to(canGo ? runQuietly(clearCartMutation) : runQuietly(getCartMutation));
}

/** After an order the cart is empty at once. */
export function clearOrderedCart(): void {
  publishNewCart({});
  pendingReset = clearUnlessNextBegun();
}
