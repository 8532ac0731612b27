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
import { forceLocalitySelectionWriteAtom, isShopOpenReadAtom } from '../location/place-state';
import { applyRecordingFlag, hasDailyStoreCategories, syncDailyStoreCategories, syncDeviceIds } from './app-init-effects';
import { inAppUpdate } from './in-app-update';
import { handleDeeplinkForProtectedPaths, openDeeplinkURL } from './open-link';

/** The payment that was left unfinished, until its page has been opened. */
export const [, pendingPaymentReadAtom, pendingPaymentWriteAtom] = readWriteAtoms<string | null>(null);

async function checkStoredLocation(answer: AppInitData): Promise<void> {
  const catalogue = await runQuietly(getAllLocalitiesMutation, { countryCode: answer.country });
  // A place that was found on the map may be in no locality of the catalogue. Without its settings, the country may have a map.
  if (!store.get(onboardingConfigReadAtom) || getIsGeolocationOnboardingActive()) return;
  // The page of an unfinished payment stands in place of the home tabs, and would go with them.
  if (answer.pending_payment) return;
  const { city, subcity, pincode, locality } = getAppInfo() ?? {};
  // Who could not name a served pincode has chosen a mere city.
  if (!pincode && city && !validateIsGCC(answer.country) && catalogue.localities?.[city]) return;
  if (isValidLocation({ city, subcity, pincode, locality, cityPincodeMap: catalogue.localities })) return;
  const wasOpen = store.get(isShopOpenReadAtom);
  store.set(forceLocalitySelectionWriteAtom, true);
  // The page of the link that opened the app goes with the home tabs, and comes back with them.
  if (wasOpen) void openDeeplinkURL();
}

/** What the first answer of a launch leaves to do once the page shows. */
export async function followUp(answer: AppInitData, stores: AppInitData): Promise<void> {
  const customer = getSignedInCustomer(answer.customer_info);
  applyRecordingFlag(answer);

  const dailyCategories = hasDailyStoreCategories(stores) ? syncDailyStoreCategories(stores) : Promise.resolve();
  void to(dailyCategories).then(() => store.set(klvdCategoryFetchFlagWriteAtom, true));
  if (customer) {
    refreshActiveOrders();
    void to(runQuietly(favoritesSyncMutation));
    if (!answer.is_enable_dynamic_delivery && !appData.getIsAddressFetchedDuringOnboarding()) void to(runQuietly(getAddressesMutation));
    void to(runQuietly(customerInfoMutation));
  }
  if (answer.pending_payment) store.set(pendingPaymentWriteAtom, String(answer.pending_payment.sid ?? ''));

  Analytics.setUserLocation();
  void to(runQuietly(getCartMutation));
  if (customer) Analytics.setUser({ user: customer });

  await syncDeviceIds(answer);

  const isFirstTime = appData.isFtuFlow();
  appData.resetIsFtuFlow();
  // While there was no place, the link that opened the app led nowhere.
  if (isFirstTime || !store.get(isShopOpenReadAtom)) void openDeeplinkURL();
  if (!isFirstTime && answer.in_app_update_config) {
    appData.setInAppUpdateConfig(answer.in_app_update_config);
    void to(inAppUpdate(answer.in_app_update_config));
  }
  handleDeeplinkForProtectedPaths();
  await checkStoredLocation(answer);
}
