import { queryOptions } from '@tanstack/react-query';

import { appData } from '@/core/app-data';
import { getAppInfo } from '@/core/app-info';
import { createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { WidgetPages, WidgetUnits } from '@/core/constants';
import type { AppInitData } from '@/core/records/app-init';
import { TimeoutError } from '@/core/result';
import { getSavedSelectedAddressIdFromStorage, getSelectedAddressFromStorage } from '@/core/storage';
import { appDataReadAtom, appDataWriteAtom } from '@/state/app-init';
import { getSignedInCustomer } from '@/state/customer';
import { queryClient } from '@/state/query-client';

import { INIT_QUERY_KEY, init } from './app-init';
import { offerPreviousPlan, writeAppInitAtoms } from './app-init-atoms';
import { firstProductsLoaded } from './first-paint';
import { addStoreConfigOfSavedAddress } from './store-config';

const MAX_RETRIES = 3;
const MAX_WAIT_MS = 400;

/** Lets the customer retry the init request. Set while the response takes long, or after the request has failed for a new country. */
export const [, retryOfferReadAtom, retryOfferWriteAtom] = readWriteAtoms<{ retry: () => void } | null>(null);
export const useRetryOffer = createValueHook(retryOfferReadAtom);

export function offerRetry(retry: () => void): void {
  const acceptOffer = () => {
    store.set(retryOfferWriteAtom, null);
    retry();
  };
  store.set(retryOfferWriteAtom, { retry: acceptOffer });
}

/**
 * Returns whether the stores for the selected address have to load before the home screen renders. This is only necessary if
 * the device has stored the ID of the address, but not its position.
 */
function needsStoreConfig(response: AppInitData): boolean {
  return Boolean(
    response.is_enable_dynamic_delivery &&
    getSignedInCustomer(response.customer_info) &&
    getSavedSelectedAddressIdFromStorage() &&
    !getSelectedAddressFromStorage(),
  );
}

interface InitResult {
  response: AppInitData;
  /** Equal to `response`, except that it contains the stores for the saved address if these were fetched. */
  stores: AppInitData;
}

/** The latest init result, kept until `runAfterAppInit` needs it. */
let latestResult: InitResult | undefined;
export function takeLatestInitResult(): InitResult | undefined {
  const result = latestResult;
  latestResult = undefined;
  return result;
}

/** Fetches the configuration after the launch and after `clearConfiguration`. Writes the response to the atoms before the query has data. */
export const appInitQuery = queryOptions({
  queryKey: INIT_QUERY_KEY,
  async queryFn(): Promise<AppInitData | null> {
    const response = await init(offerRetry).finally(() => store.set(retryOfferWriteAtom, null));
    const stores = needsStoreConfig(response) ? await addStoreConfigOfSavedAddress(response) : response;
    writeAppInitAtoms(response, stores);
    offerPreviousPlan(response);
    // The view event of the home screen contains the customer, so set the customer before that screen renders.
    const customer = getSignedInCustomer(response.customer_info);
    if (customer) appData.setUserInfo(customer);
    latestResult = { response, stores };
    // Wait a tick, so that the requests for the first products are sent before the home screen renders, which takes long.
    await new Promise((resolve) => setTimeout(resolve));
    return response;
  },
  retry: (failures, error) => failures < MAX_RETRIES && !(error instanceof TimeoutError),
  staleTime: Infinity,
  gcTime: Infinity,
});

const hasProductsAtHome = (): boolean =>
  Boolean(store.get(appDataReadAtom)?.widget_config?.[WidgetPages.HOME]?.some(({ unit }) => unit === WidgetUnits.PRODUCT));

/**
 * Starts to load the configuration, and waits up to `MAX_WAIT_MS` for it and for the first products. If they arrive in time, the
 * home screen can render without skeletons.
 */
export async function startAppInit(): Promise<void> {
  if (!getAppInfo()?.city) return;
  const work = queryClient.prefetchQuery(appInitQuery).then(() => (hasProductsAtHome() ? firstProductsLoaded() : undefined));
  await Promise.race([work, new Promise((resolve) => setTimeout(resolve, MAX_WAIT_MS))]);
}

/** Clears the configuration of the previous location. The home tabs then fetch the configuration of the new location. */
export function clearConfiguration(): void {
  store.set(appDataWriteAtom, { data: null, merge: false });
  queryClient.removeQueries({ queryKey: INIT_QUERY_KEY });
}
