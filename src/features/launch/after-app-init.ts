import { Analytics } from '@/analytics/analytics';
import { appData } from '@/core/app-data';
import { getAppInfo } from '@/core/app-info';
import { readWriteAtoms, store } from '@/core/atoms';
import { validateIsGCC } from '@/core/constants';
import { isValidLocation } from '@/core/location-rules';
import type { AppInitData } from '@/core/records/app-init';
import { to } from '@/core/result';
import { customerInfoMutation } from '@/features/account/customer-info-mutation';
import { getCartMutation } from '@/features/cart/cart-api';
import { favoritesSyncMutation } from '@/features/catalogue/favourites';
import { refreshActiveOrders } from '@/features/orders/active-orders-mutation';
import { getAddressesMutation } from '@/state/addresses';
import { klvdCategoryFetchFlagWriteAtom } from '@/state/categories';
import { getSignedInCustomer } from '@/state/customer';
import { getIsGeolocationOnboardingActive, onboardingConfigReadAtom } from '@/state/onboarding-config';
import { runQuietly } from '@/state/query-client';

import { getAllLocalitiesMutation } from '../location/localities';
import { forceLocalitySelectionWriteAtom, canOpenHomeTabsReadAtom } from '../location/location-state';
import { applyRecordingFlag, hasDailyStoreCategories, syncDailyStoreCategories, syncDeviceIds } from './app-init-effects';
import { inAppUpdate } from './in-app-update';
import { handleDeeplinkForProtectedPaths, openDeeplinkURL } from './open-link';

/** The ID of an unfinished payment whose retry screen hasn't opened yet. */
export const [, pendingPaymentReadAtom, pendingPaymentWriteAtom] = readWriteAtoms<string | null>(null);

async function requireValidLocality(response: AppInitData): Promise<void> {
  const catalogue = await runQuietly(getAllLocalitiesMutation, { countryCode: response.country });
  // Skip the check if customers select their location on a map, because such a location may be missing in the list of localities.
  // Without the onboarding configuration, it is unknown whether they use a map.
  if (!store.get(onboardingConfigReadAtom) || getIsGeolocationOnboardingActive()) return;
  // A forced locality selection would close the screen of the unfinished payment.
  if (response.pending_payment) return;
  const { city, subcity, pincode, locality } = getAppInfo() ?? {};
  // Customers without a serviceable pincode can select a city instead. Their location has no locality.
  if (!pincode && city && !validateIsGCC(response.country) && catalogue.localities?.[city]) return;
  if (isValidLocation({ city, subcity, pincode, locality, cityPincodeMap: catalogue.localities })) return;
  const wasOpen = store.get(canOpenHomeTabsReadAtom);
  store.set(forceLocalitySelectionWriteAtom, true);
  // The forced locality selection closes the home tabs and the screen that the launch link opened. Open the link again
  // when the home tabs are back.
  if (wasOpen) void openDeeplinkURL();
}

/**
 * Fetches the data that the init response doesn't contain, such as the cart and the favourites, and opens a launch link that
 * had to wait. Call this after the first paint, because the first screen doesn't need this data.
 */
export async function runAfterAppInit(response: AppInitData, stores: AppInitData): Promise<void> {
  const customer = getSignedInCustomer(response.customer_info);
  applyRecordingFlag(response);

  const dailyCategories = hasDailyStoreCategories(stores) ? syncDailyStoreCategories(stores) : Promise.resolve();
  void to(dailyCategories).then(() => store.set(klvdCategoryFetchFlagWriteAtom, true));
  if (customer) {
    refreshActiveOrders();
    void to(runQuietly(favoritesSyncMutation));
    if (!response.is_enable_dynamic_delivery && !appData.getIsAddressFetchedDuringOnboarding()) void to(runQuietly(getAddressesMutation));
    void to(runQuietly(customerInfoMutation));
  }
  if (response.pending_payment) store.set(pendingPaymentWriteAtom, String(response.pending_payment.sid ?? ''));

  Analytics.setUserLocation();
  void to(runQuietly(getCartMutation));
  if (customer) Analytics.setUser({ user: customer });

  await syncDeviceIds(response);

  const isFirstTime = appData.isFtuFlow();
  appData.resetIsFtuFlow();
  // Without a delivery location, the launch link couldn't open. Open it as soon as the home tabs can open.
  if (isFirstTime || !store.get(canOpenHomeTabsReadAtom)) void openDeeplinkURL();
  if (!isFirstTime && response.in_app_update_config) {
    appData.setInAppUpdateConfig(response.in_app_update_config);
    void to(inAppUpdate(response.in_app_update_config));
  }
  handleDeeplinkForProtectedPaths();
  await requireValidLocality(response);
}
