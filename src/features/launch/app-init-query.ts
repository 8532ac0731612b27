import { StackActions, useNavigation } from '@react-navigation/native';
import { queryOptions, useMutation, useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';

import { Analytics } from '@/analytics/analytics';
import { appData } from '@/core/app-data';
import { getAppInfo, updateAppInfoItems, type AppInfo } from '@/core/app-info';
import { cellFamily, reading, selecting, store, useCell } from '@/core/cells';
import { validateIsGCC } from '@/core/constants';
import { isValidLocation } from '@/core/location-rules';
import type { AppInitData } from '@/core/records/app-init';
import { TimeOutError, to } from '@/core/result';
import { getSavedSelectedAddressIdFromStorage, getSelectedAddressFromStorage } from '@/core/storage';
import { storeSwitchLoaderWriteAtom } from '@/design-system/loader';
import { refetchCreditQueries } from '@/features/account/credit-info';
import { activeSubscriptionsSync } from '@/features/membership/active-subscriptions-sync';
import { appDataReadAtom, appDataWriteAtom } from '@/state/app-init';
import { klvdCategoryFetchFlagWriteAtom } from '@/state/categories';
import { forgetCheckoutAddresses } from '@/state/checkout-address';
import { getSignedInCustomer } from '@/state/customer';
import { locationInfoWriteAtom } from '@/state/location-info';
import { getIsGeolocationOnboardingActive } from '@/state/onboarding-config';
import { queryClient, runMutation } from '@/state/query-client';

import { forceLocalitySelectionWriteAtom } from '../location/app-info';
import { allLocalitiesSync } from '../location/localities';
import { INIT_QUERY_KEY, askAhead, init } from './app-init';
import {
  applyRecordingFlag,
  hasDailyStoreCategories,
  start,
  startAddressSync,
  startCartSync,
  startCustomerSyncs,
  syncDailyStoreCategories,
  syncDeviceIds,
  writeCells,
} from './app-init-effects';
import { afterFirstDrawing, productsAnswered } from './first-drawing';
import { inAppUpdate } from './in-app-update';
import { handleDeeplinkForProtectedPaths, openDeeplinkURL } from './open-link';
import { addStoreConfigOfSavedAddress } from './store-config';

const MOST_RETRIES = 3;
const PATIENCE_MS = 400;

/** What is offered while there is no answer to show: the call took long, or has failed. */
const [, wayOutReadAtom, wayOutWriteAtom] = cellFamily<{ retry: () => void } | null>(null);
export const useWayOut = reading(wayOutReadAtom);

function offerToAskAgain(askAgain: () => void): void {
  const retry = () => {
    store.set(wayOutWriteAtom, null);
    askAgain();
  };
  store.set(wayOutWriteAtom, { retry });
}

/** The payment that was left unfinished, until its page has been opened. */
const [, pendingPaymentReadAtom, pendingPaymentWriteAtom] = cellFamily<string | null>(null);

/** A saved address known only by its id: its stores must be asked for before the page shows. */
function needsStoreConfig(answer: AppInitData): boolean {
  return Boolean(
    answer.is_enable_dynamic_delivery &&
      getSignedInCustomer(answer.customer_info) &&
      getSavedSelectedAddressIdFromStorage() &&
      !getSelectedAddressFromStorage(),
  );
}

async function checkStoredLocation(answer: AppInitData): Promise<void> {
  const catalogue = await runMutation(allLocalitiesSync, { countryCode: answer.country });
  if (getIsGeolocationOnboardingActive()) return;
  // The page of an unfinished payment stands in place of the home tabs, and would go with them.
  if (answer.pending_payment) return;
  const { city, subcity, pincode, locality } = getAppInfo() ?? {};
  // Who could not name a served pincode has chosen a mere city.
  if (!pincode && city && !validateIsGCC(answer.country) && catalogue.localities?.[city]) return;
  const isServed = isValidLocation({ city, subcity, pincode, locality, cityPincodeMap: catalogue.localities });
  if (!isServed) store.set(forceLocalitySelectionWriteAtom, true);
}

async function followUp(answer: AppInitData, stores: AppInitData): Promise<void> {
  const customer = getSignedInCustomer(answer.customer_info);
  applyRecordingFlag(answer);

  const dailyCategories = hasDailyStoreCategories(stores) ? syncDailyStoreCategories(stores) : Promise.resolve();
  start(to(dailyCategories).then(() => store.set(klvdCategoryFetchFlagWriteAtom, true)));
  if (customer) {
    startCustomerSyncs();
    if (!answer.is_enable_dynamic_delivery && !appData.getIsAddressFetchedDuringOnboarding()) startAddressSync();
  }
  if (answer.pending_payment) store.set(pendingPaymentWriteAtom, String(answer.pending_payment.sid ?? ''));

  const appInfo = getAppInfo();
  if (appInfo) {
    appData.setCity(appInfo.city);
    appData.setLocality(appInfo.locality);
    appData.setPincode(appInfo.pincode);
    appData.setSubcity(appInfo.subcity);
  }
  Analytics.setUserLocation();
  startCartSync();
  if (customer) {
    Analytics.setUser({ user: customer });
    appData.setUserInfo(customer);
  }

  await syncDeviceIds(answer);

  if (appData.isFtuFlow()) {
    appData.resetIsFtuFlow();
    openDeeplinkURL();
  } else if (answer.in_app_update_config) {
    appData.setInAppUpdateConfig(answer.in_app_update_config);
    start(inAppUpdate(answer.in_app_update_config));
  }
  handleDeeplinkForProtectedPaths();
  await checkStoredLocation(answer);
}

/** What an answer leaves to do. It waits for the page, which shows as soon as its cells are filled. */
let beginFollowUp: (() => void) | undefined;

function useFollowUp(isReady: boolean, answer: AppInitData | null | undefined): void {
  useEffect(() => {
    if (!isReady) return;
    beginFollowUp?.();
    beginFollowUp = undefined;
  }, [isReady, answer]);
}

/** The first initialisation of a launch. Its cells are filled before the query has its data. */
const appInitQuery = queryOptions({
  queryKey: INIT_QUERY_KEY,
  async queryFn(): Promise<AppInitData | null> {
    const answer = await init(offerToAskAgain).finally(() => store.set(wayOutWriteAtom, null));
    const stores = needsStoreConfig(answer) ? await addStoreConfigOfSavedAddress(answer) : answer;
    writeCells(answer, stores);
    forgetCheckoutAddresses();
    beginFollowUp = () => start(afterFirstDrawing().then(() => followUp(answer, stores)));
    // The home page takes long to draw: whoever only asks for its first products goes before it.
    await new Promise((resolve) => setTimeout(resolve));
    return answer;
  },
  retry: (failures, error) => failures < MOST_RETRIES && !(error instanceof TimeOutError),
  staleTime: Infinity,
  gcTime: Infinity,
});

/** Sends the call of the home page at once, while other answers are waited for that count before it. */
export function askForAppInit(): void {
  const appInfo = getAppInfo();
  if (appInfo?.city) start(askAhead(appInfo));
}

/**
 * Configures the app before the first screen is drawn, which would do it too, but later. A moment's wait may
 * spare the placeholders of the page and of its first products.
 */
export async function beginAppInit(): Promise<void> {
  if (!getAppInfo()?.city) return;
  const work = queryClient.prefetchQuery(appInitQuery).then(productsAnswered);
  await Promise.race([work, new Promise((resolve) => setTimeout(resolve, PATIENCE_MS))]);
}

/** Replaces the page by that of the unfinished payment. Its route may come with the very answer that names it. */
function useUnfinishedPayment(): void {
  const navigation = useNavigation();
  const sid = useCell(pendingPaymentReadAtom);
  useEffect(() => {
    if (sid === null) return;
    store.set(pendingPaymentWriteAtom, null);
    navigation.dispatch(StackActions.replace('Retry', { sid }));
  }, [navigation, sid]);
}

export function useAppInitQuery() {
  const query = useQuery(appInitQuery);
  useUnfinishedPayment();

  // A city chosen during onboarding fills the entry with its own answer, which configures only a part.
  const isInitialised = useIsInitialised();
  const { data, isFetching, isError, refetch } = query;
  useEffect(() => {
    if (data && !isInitialised && !isFetching && !isError) void refetch();
  }, [data, isInitialised, isFetching, isError, refetch]);

  const isReady = Boolean(data) && isInitialised;
  useFollowUp(isReady, data);
  return { ...query, isReady };
}
const useIsInitialised = selecting(appDataReadAtom, Boolean);

/** What is left of a former place would answer for the next one; the home tabs ask anew. */
export function forgetConfiguration(): void {
  store.set(appDataWriteAtom, { data: null, merge: false });
  queryClient.removeQueries({ queryKey: INIT_QUERY_KEY });
}

export interface ReinitRequest {
  /** Laid over the stored app info before the call. */
  location: Partial<AppInfo>;
  shouldCallLocalitiesApi?: boolean;
}

let configuredAt = 0;
/** When the app was last configured anew. */
export const getConfiguredAt = () => configuredAt;

async function reinitialise(request: ReinitRequest): Promise<AppInitData> {
  const { location } = request;
  const previous = queryClient.getQueryData<AppInitData | null>(INIT_QUERY_KEY);
  const canReturn = Boolean(previous) && (!location.country || location.country === previous?.country);
  // A later call may have given an answer of its own by then.
  const showPrevious = () => {
    queryClient.setQueryData<AppInitData | null>(INIT_QUERY_KEY, (present) => present ?? previous);
    store.set(storeSwitchLoaderWriteAtom, false);
  };
  queryClient.setQueryData(INIT_QUERY_KEY, null);
  store.set(wayOutWriteAtom, null);
  updateAppInfoItems(location);

  const [error, answer] = await to(init(canReturn ? showPrevious : offerToAskAgain));
  store.set(wayOutWriteAtom, null);
  if (error) {
    if (canReturn) showPrevious();
    else offerToAskAgain(() => void to(reinitialiseApp(request)));
    throw error;
  }

  configuredAt = Date.now();
  writeCells(answer);
  queryClient.setQueryData(INIT_QUERY_KEY, answer);
  const { city = '', locality = '', pincode = '', subcity = '', geoLat = '', geoLng = '' } = location;
  store.set(locationInfoWriteAtom, { city, locality, pincode, subcity, geoLat, geoLng, country: answer.country ?? '' });
  start(followReinit(answer, request));
  return answer;
}

async function followReinit(answer: AppInitData, { shouldCallLocalitiesApi }: ReinitRequest): Promise<void> {
  const customer = getSignedInCustomer(answer.customer_info);
  startCartSync();
  if (hasDailyStoreCategories(answer)) start(syncDailyStoreCategories(answer));
  if (customer) {
    startCustomerSyncs();
    start(runMutation(activeSubscriptionsSync, undefined));
    if (!answer.is_enable_dynamic_delivery) startAddressSync();
  }
  if (shouldCallLocalitiesApi) start(runMutation(allLocalitiesSync, { countryCode: answer.country }));
  await syncDeviceIds(answer);
  applyRecordingFlag(answer);
  await refetchCreditQueries(customer?.id);
}

const appReinit = { mutationFn: reinitialise };

/** Configures the app anew, for another place or after a long absence. */
export const reinitialiseApp = (request: ReinitRequest) => runMutation(appReinit, request);
export const useAppInitMutation = () => useMutation(appReinit);
