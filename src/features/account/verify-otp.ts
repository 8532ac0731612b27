import { mutationOptions, useMutation } from '@tanstack/react-query';

import { Analytics } from '@/analytics/analytics';
import { FirebaseAnalytics } from '@/analytics/firebase';
import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { appData } from '@/core/app-data';
import { getAppid } from '@/core/app-info';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { Queries } from '@/core/constants';
import { markNoResponse } from '@/core/errors';
import type { AppInitResponse } from '@/core/records/app-init';
import { asCustomer, type CustomerInfo } from '@/core/records/customer';
import { to } from '@/core/result';
import { clearCartState, getCartMutation } from '@/features/cart/cart-api';
import { favoritesSyncMutation } from '@/features/catalogue/favourites';
import { activeSubscriptionsMutation } from '@/features/membership/active-subscriptions-mutation';
import { membershipOfferMutation } from '@/features/membership/membership-offer-mutation';
import { refreshActiveOrders } from '@/features/orders/active-orders-mutation';
import { getAddressesMutation, getCountryForAddressSelection } from '@/state/addresses';
import { appDataReadAtom } from '@/state/app-init';
import { markConfigStale } from '@/state/config-freshness';
import { progressiveOfferWriteAtom } from '@/state/progressive-offers';
import { queryClient, runQuietly } from '@/state/query-client';
import { vipReSubscriptionPlanWriteAtom } from '@/state/subscription';

import { customerInfoMutation } from './customer-info-mutation';
import { updateCustomer } from './logout';
import { recoverSignIn } from './recover-sign-in';

/** The signed-in customer, or `continue_to_register` if the number has no account yet. */
interface SignInResponse extends CustomerInfo {
  progressive_offers_v2?: AppInitResponse['progressive_offers_v2'];
}

/** Returns the country parameters of the sign-in request. They aren't needed after an init response with a city. */
function getCountryBeforeInit(): { v?: number; countryCode?: string } {
  const countryCode = getCountryForAddressSelection();
  return store.get(appDataReadAtom)?.city || !countryCode ? {} : { v: 2, countryCode };
}

async function sendOtp({ mobile, otp }: { mobile: string; otp: string }): Promise<SignInResponse> {
  const response: SignInResponse = await Api.post({
    baseURL: apiEndpoints.getOtpLoginUrl(),
    endpoint: '/verifyOtp',
    read: asCustomer,
    postData: { otp, mobile, appid: getAppid(), persistent_remember_me: 'on', ...getCountryBeforeInit() },
  });
  if (!response.logged_in && !response.continue_to_register) throw markNoResponse(new Error(AppStrings.errors.SOMETHING_WENT_WRONG));
  return response;
}

interface Verification {
  mobile: string;
  otp: string;
  /** Called with an error response, before the app checks whether the customer is signed in despite the error. */
  onErrorResponse: (error: Error) => void;
}

export const verifyOtp = ({ onErrorResponse, ...request }: Verification): Promise<SignInResponse> =>
  recoverSignIn(request.mobile, sendOtp(request), onErrorResponse);

interface Options {
  /** True if the customer selects a delivery location after the sign-in. The app then fetches the configuration of that location. */
  ignoreAppCodeCookie: boolean;
}

/** Updates the app for the signed-in customer. Errors are ignored, because the sign-in itself has succeeded. */
async function onSignIn(customer: SignInResponse, { ignoreAppCodeCookie }: Options): Promise<void> {
  if (customer.continue_to_register) return;
  // Call updateCustomer() before the tracking below, because it logs a previous customer out of the analytics SDKs.
  updateCustomer(customer);
  Analytics.setUser({ user: customer });
  FirebaseAnalytics.trackOTPSignIn();
  appData.setUserInfo(customer);
  // The customer selects a delivery location next. The cart, the orders and other data are fetched after that.
  if (ignoreAppCodeCookie) return markConfigStale();

  const [cartError] = await to(runQuietly(getCartMutation));
  if (cartError) clearCartState();
  refreshActiveOrders();
  await to(runQuietly(activeSubscriptionsMutation));
  store.set(vipReSubscriptionPlanWriteAtom, customer.re_subscription_info ?? []);
  void to(runQuietly(favoritesSyncMutation));
  store.set(progressiveOfferWriteAtom, customer.progressive_offers_v2 ?? null);
  void to(runQuietly(customerInfoMutation));
  void to(runQuietly(getAddressesMutation));
  void queryClient.invalidateQueries({ queryKey: [Queries.PREDICTION_MATCHES] });
  void to(runQuietly(membershipOfferMutation));
}

const verifyOtpMutation = (options: Options) =>
  mutationOptions({ mutationFn: verifyOtp, onSuccess: (customer) => onSignIn(customer, options) });
export const useVerifyOtpMutation = (options: Options) => useMutation(verifyOtpMutation(options));
