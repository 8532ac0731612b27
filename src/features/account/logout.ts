import { mutationOptions, useMutation, type Query } from '@tanstack/react-query';

import { Analytics } from '@/analytics/analytics';
import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { appData } from '@/core/app-data';
import { store } from '@/core/atoms';
import { Queries } from '@/core/constants';
import type { CustomerInfo } from '@/core/records/customer';
import { to } from '@/core/result';
import { ClarityTracking } from '@/core/session-recording';
import { saveExpressDeliveryTimeToStorage } from '@/core/storage';
import { showErrorToast } from '@/design-system/toasts';
import { clearCartState, getCartMutation, publishCart } from '@/features/cart/cart-api';
import { CartModel } from '@/features/cart/cart-model';
import { saveFavoritesOwner } from '@/features/catalogue/favourites';
import { activeOrdersWriteAtom } from '@/state/active-orders';
import { recentAddressesWriteAtom, unsyncedAddressesWriteAtom } from '@/state/addresses';
import { appDataWriteAtom } from '@/state/app-init';
import { addressesWriteAtom } from '@/state/checkout-address';
import { customerInfoWriteAtom, getCustomerId, getSignedInCustomer, onSessionEnd } from '@/state/customer';
import { waitUntilLinksCanOpen } from '@/state/payment-lock';
import { queryClient, runQuietly } from '@/state/query-client';
import { vipReSubscriptionPlanWriteAtom } from '@/state/subscription';

import { isSignedOut, isSignedOutAfter } from './sign-in-status';

/** Queries that a logout keeps. It resets all others, because they may contain private data of the customer. */
const SHARED_QUERIES = new Set<unknown>([
  Queries.APP_INIT,
  Queries.SESSION_MIGRATION,
  Queries.STORE_INFO,
  Queries.HAS_PRODUCTS,
  Queries.ALL_LOCALITIES,
  Queries.CATALOG,
  Queries.CATEGORIES,
  Queries.POPULAR_SEARCH,
  Queries.SEARCH,
  Queries.COOKING,
  Queries.RECIPE_BY_ID,
  Queries.RECIPE_LIST,
  Queries.RECIPE_TERMS,
  Queries.DELETE_REASONS,
  Queries.TERMS,
  Queries.FAQ,
  Queries.PRIVACY_POLICY,
  Queries.SELLER_INFO,
  // No reset is needed, because `clearCustomer` has already emptied the cart.
  Queries.GET_CART,
]);
const isCustomerData = ({ queryKey }: Query): boolean => !SHARED_QUERIES.has(queryKey[0]);

/** Turns the customer into a guest on this device. Keeps the delivery location, the favourites and the product searches. */
export function clearCustomer(): void {
  const customer = getSignedInCustomer();
  if (customer) saveFavoritesOwner(customer.id ?? '');
  store.set(customerInfoWriteAtom, null);
  appData.setUserInfo(null);
  ClarityTracking.setCustomUserId('');
  store.set(activeOrdersWriteAtom, null);
  store.set(vipReSubscriptionPlanWriteAtom, []);
  store.set(appDataWriteAtom, { data: { rate_order: undefined, pending_payment: undefined }, merge: true });
  saveExpressDeliveryTimeToStorage({});
  publishCart(CartModel({ products: { item: [] } }));
  store.set(unsyncedAddressesWriteAtom, null);
  store.set(addressesWriteAtom, null);
  store.set(recentAddressesWriteAtom, null);
  for (const query of queryClient.getQueryCache().findAll({ predicate: isCustomerData })) query.reset();
  // Guests use some of these queries, too. Refetch them once the screens for signed-in customers have closed.
  setTimeout(() => void queryClient.refetchQueries({ type: 'active', predicate: isCustomerData }));
  Analytics.trackLogout();
}
export const useOnLogoutCallback = () => clearCustomer;

/**
 * Stores the current customer. If the session has ended or belongs to another customer, first signs the previous
 * customer out with `clearCustomer`.
 */
export function updateCustomer(received: CustomerInfo | null | undefined): void {
  const previous = getSignedInCustomer();
  const isOtherCustomer = Boolean(previous) && String(previous?.id) !== String(getSignedInCustomer(received ?? null)?.id);
  if (isOtherCustomer) clearCustomer();
  store.set(customerInfoWriteAtom, received ?? null);
  if (!isOtherCustomer) return;
  // Unlike after a logout, the cart on the server may contain products. So refetch the cart.
  clearCartState();
  void to(runQuietly(getCartMutation));
}
onSessionEnd(async (error, isCertain) => {
  const id = getCustomerId();
  if (!isCertain && !(await isSignedOut())) return;
  // Signing the customer out closes the checkout screens. Don't do this in the middle of a payment.
  await waitUntilLinksCanOpen();
  if (getCustomerId() !== id) return;
  updateCustomer(null);
  showErrorToast({ error });
});

const logoutApi = () => Api.get({ baseURL: apiEndpoints.getCustomerUrl(), endpoint: '/logout', params: { no_app_code: true } });

const logoutMutation = mutationOptions({
  async mutationFn() {
    const [error] = await to(logoutApi());
    // If the customer is signed out despite the error, the logout has succeeded.
    if (error && !(await isSignedOutAfter(error))) throw error;
  },
  onSuccess: clearCustomer,
});
export const useLogoutMutation = () => useMutation(logoutMutation);
