import { atom } from 'jotai';

import { appData } from '@/core/app-data';
import { AppStrings } from '@/core/app-strings';
import { createSelectorHook, createSetterHook, createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { AuthError, PreviousCustomerError } from '@/core/errors';
import type { CustomerInfo } from '@/core/records/customer';
import { to } from '@/core/result';
import { getCustomerInfoFromStorage, setCustomerInfoToStorage } from '@/core/storage';
import { toNumber } from '@/core/texts';
import { otherWindows } from '@/platform/other-windows';

import { useAppData, usePriceText } from './app-init';
import { __defaultAddressAtom, __lastUsedAddressAtom } from './checkout-address';

type Customer = CustomerInfo | null;

/**
 * The access token for Tarvik, the service for locations and riders. For a signed-in customer, most requests use the customer's own
 * token instead.
 */
export const [__crossDomainTokenAtom, crossDomainTokenReadAtom, crossDomainTokenWriteAtom] = readWriteAtoms<string | null>(
  null,
  (token, _get, set, baseAtom) => {
    set(baseAtom, token);
    appData.setTarvikAuthToken(token ?? '');
  },
);
export const useGetCrossDomainTokenAtom = createValueHook(crossDomainTokenReadAtom);
export const useGetCrossDomainToken = createSelectorHook(crossDomainTokenReadAtom, (token) => token || '');
export const useSetCrossDomainTokenAtom = createSetterHook(crossDomainTokenWriteAtom);

/** Number of times that the customer has changed since the launch, for example by a sign-in or a logout. */
let customerCount = 0;
const getIdentity = (customer: Customer): string | null => (customer?.logged_in ? String(customer.id) : null);

/** The current customer. Persists across app restarts. */
export const [__customerInfoAtom, customerInfoReadAtom, customerInfoWriteAtom] = readWriteAtoms<Customer>(
  getCustomerInfoFromStorage(),
  (customer, get, set, baseAtom) => {
    const isNew = getIdentity(customer) !== getIdentity(get(baseAtom));
    if (isNew) customerCount += 1;
    set(baseAtom, customer);
    set(__lastUsedAddressAtom, null);
    set(__defaultAddressAtom, null);
    setCustomerInfoToStorage(customer);
    if (isNew) otherWindows.notify();
  },
);
export const useSetCustomerInfoAtom = createSetterHook(customerInfoWriteAtom);
export const useGetCustomerInfoAtom = createValueHook(customerInfoReadAtom);

/** Returns the signed-in customer, or undefined for a guest. */
export function getSignedInCustomer(customer: CustomerInfo | null | undefined = store.get(customerInfoReadAtom)): CustomerInfo | undefined {
  return customer?.logged_in ? customer : undefined;
}
/** Returns the ID of the signed-in customer, or an empty string for a guest. */
export const getCustomerId = (customer?: CustomerInfo | null): string => String(getSignedInCustomer(customer)?.id ?? '');

export const customerNameAndEmailWriteAtom = atom(
  null,
  (get, set, fields: Partial<Pick<CustomerInfo, 'name' | 'email' | 'native_info'>>) => {
    const customer = get(__customerInfoAtom);
    if (!customer?.logged_in) return;
    const renamed = { ...customer, ...fields };
    set(__customerInfoAtom, renamed);
    setCustomerInfoToStorage(renamed);
  },
);
export const useSetNameAndEmailAtom = createSetterHook(customerNameAndEmailWriteAtom);

let endSession: (error: AuthError, isCertain: boolean) => unknown;
/**
 * Registers the function that signs the customer out when the server no longer accepts the session. `isCertain` is true if the
 * request for the checkout addresses has reported the end of the session. Other requests may report it by mistake.
 */
export function onSessionEnd(handler: typeof endSession): void {
  endSession = handler;
}

/**
 * Wraps requests for customer data. Rejects if the customer has changed before the response arrives, so that nobody
 * receives another customer's data or errors.
 * Set `isCheckout` only for the request for the checkout addresses: its authentication errors prove that the session has ended.
 */
export async function rejectIfCustomerChanged<Data>(work: Promise<Data>, isCheckout = false): Promise<Data> {
  const countAtRequest = customerCount;
  const [error, response] = await to(work);
  if (countAtRequest !== customerCount) throw new PreviousCustomerError(AppStrings.errors.SOMETHING_WENT_WRONG);
  if (error instanceof AuthError && getSignedInCustomer()) endSession?.(error, isCheckout);
  if (error) throw error;
  return response;
}

/** Creates a hook that returns a value of the signed-in customer, or the second argument if nobody is signed in. */
const select = <Selected, Guest>(selector: (customer: CustomerInfo) => Selected, guest: Guest) =>
  createSelectorHook(customerInfoReadAtom, (customer): Selected | Guest => (customer?.logged_in ? selector(customer) : guest));

export const useIsLoggedIn = select(() => true, false);
export const useCustomerId = select((customer) => String(customer.id ?? ''), '');
export const useCustomerName = select((customer) => customer.name ?? '', '');
export const useCustomerEmail = select((customer) => customer.email ?? '', '');
export const useCustomerMobile = select((customer) => customer.mobile ?? '', '');
export const useCustomerToken = select((customer) => customer.token ?? '', '');
export const useIsNewUser = select((customer) => Boolean(customer.new_user), true);
export const useHasActiveFreeShipping = select((customer) => Boolean(customer.eligible_for_free_shipping), false);
export const useHideSavedCardsInAccount = createSelectorHook(customerInfoReadAtom, (customer) =>
  customer ? Boolean(customer.logged_in && customer.hide_saved_card) : true,
);
export const useIsSubscribedToNewsLetter = select((customer) => customer.subscribed_to_newsletter, false);
export const useNewsLetterSubscriptionTitle = select(
  (customer) => customer.subscribed_to_newsletter_btn_text || AppStrings.orderSuccess.CURATED_PRODUCTS_INBOX,
  false,
);
export const useReferralSources = select((customer) => (customer.referral_source?.get ? customer.referral_source.options : null), null);
export const useSmsSubscriptionStatus = select((customer) => Number(customer.sms_subscription_status) === 1, false);
export const useSubscriptionExtensionStatus = select((customer) => customer.subscription_messages?.expiry ?? null, null);
export const useUserOffer = select((customer) => customer.offer?.info || null, null);
export const useKelmeritMessage = select((customer) => customer.kelmerit_message_v2 || customer.kelmerit_message || null, null);
export const useKlvdPromoCode = select((customer) => customer.kdpc || null, null);
/** Returns the customer's own language. Products also show their name in this language. */
export const useNativeLanguage = select(
  (customer) => (customer.native_info ? (customer.native_info.language ?? '').toLowerCase() : null),
  null,
);

/** Returns the customer's token or, if there is none, the token for guests. */
export const getCrossDomainToken = (): string => getSignedInCustomer()?.token || store.get(crossDomainTokenReadAtom) || '';
export function useCrossDomainToken(): string {
  const customerToken = useCustomerToken();
  const guestToken = useGetCrossDomainToken();
  return customerToken || guestToken;
}

const useSavings = select((customer) => customer.subscription_messages?.savings ?? null, null);
/** Returns the savings from the membership as formatted texts. */
export function useSubscriptionSavings() {
  const savings = useSavings();
  const priceText = usePriceText();
  const format = (amount: number | string | undefined) => {
    const price = Number(toNumber(amount ?? 0));
    return price > 0 ? priceText(price) : '';
  };
  const { free_delivery_savings: delivery, cashback_savings: cashback, total_savings: total } = savings ?? {};
  const [forDelivery, fromCashback, inTotal] = [delivery, cashback, total].map((saving) => format(saving?.amount));
  const result = {
    ...(forDelivery && { freeDelivery: { amount: forDelivery, shortMessage: delivery?.short_message ?? '' } }),
    ...(fromCashback && {
      cashback: {
        amount: fromCashback,
        shortMessage: cashback?.short_message ?? '',
        sourceType: cashback?.source_type,
      },
    }),
    ...(inTotal && {
      total: { amount: inTotal, shortMessage: total?.short_message ?? '', message: total?.message ?? '' },
    }),
  };
  return Object.keys(result).length ? result : null;
}

const EXISTING_CUSTOMER_TOPICS = ['13', '14', '61', '62', '64'];
/** Returns the topics for reporting an issue. For new customers and guests, the topics for existing customers come last. */
export function useCustomerIssueTopics() {
  const topics = useAppData('customer_issue_topics') || null;
  const isNewUser = useIsNewUser();
  if (!topics || !isNewUser) return topics;
  const isLast = ({ topic_id: id }: { topic_id?: unknown }) => typeof id === 'string' && EXISTING_CUSTOMER_TOPICS.includes(id);
  return [...topics.filter((topic) => !isLast(topic)), ...topics.filter(isLast)];
}

/** Returns the name of the account. For a new customer without a name, the server sends "guest", which counts as no name. */
export function useAccountName(): string {
  const name = useCustomerName();
  return useIsNewUser() && name.toLowerCase() === 'guest' ? '' : name;
}
