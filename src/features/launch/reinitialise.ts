import { useMutation } from '@tanstack/react-query';

import { updateAppInfoItems, type AppInfo } from '@/core/app-info';
import { store } from '@/core/cells';
import type { AppInitData } from '@/core/records/app-init';
import { to } from '@/core/result';
import { storeSwitchLoaderWriteAtom } from '@/design-system/loader';
import { refetchCreditQueries } from '@/features/account/credit-info';
import { activeSubscriptionsSync } from '@/features/membership/active-subscriptions-sync';
import { getSignedInCustomer } from '@/state/customer';
import { locationInfoReadAtom, locationInfoWriteAtom } from '@/state/location-info';
import { queryClient, runMutation } from '@/state/query-client';

import { allLocalitiesSync } from '../location/localities';
import { INIT_QUERY_KEY, init } from './app-init';
import { writeCells } from './app-init-cells';
import {
  applyRecordingFlag,
  hasDailyStoreCategories,
  start,
  startAddressSync,
  startCartSync,
  startCustomerSyncs,
  syncDailyStoreCategories,
  syncDeviceIds,
} from './app-init-effects';
import { offerToAskAgain, wayOutWriteAtom } from './app-init-query';

interface ReinitRequest {
  /** Laid over the stored app info before the call. */
  location: Partial<AppInfo>;
  shouldCallLocalitiesApi?: boolean;
}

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
  const formerPlace = store.get(locationInfoReadAtom);

  const [error, answer] = await to(init(canReturn ? showPrevious : offerToAskAgain));
  store.set(wayOutWriteAtom, null);
  if (error) {
    if (canReturn) showPrevious();
    else offerToAskAgain(() => void to(reinitialiseApp(request)));
    throw error;
  }

  writeCells(answer);
  queryClient.setQueryData(INIT_QUERY_KEY, answer);
  const { city = '', locality = '', pincode = '', subcity = '', geoLat = '', geoLng = '' } = location;
  // The shopper may have chosen another place meanwhile, which the answer is for.
  const isAsked = store.get(locationInfoReadAtom) === formerPlace;
  store.set(locationInfoWriteAtom, { ...(isAsked && { city, locality, pincode, subcity, geoLat, geoLng }), country: answer.country ?? '' });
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
