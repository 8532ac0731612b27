import { queryOptions } from '@tanstack/react-query';

import { appData } from '@/core/app-data';
import { getAppInfo } from '@/core/app-info';
import { createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { WidgetPages, WidgetUnits } from '@/core/constants';
import type { AppInitData } from '@/core/records/app-init';
import { TimeOutError } from '@/core/result';
import { getSavedSelectedAddressIdFromStorage, getSelectedAddressFromStorage } from '@/core/storage';
import { appDataReadAtom, appDataWriteAtom } from '@/state/app-init';
import { getSignedInCustomer } from '@/state/customer';
import { queryClient } from '@/state/query-client';

import { INIT_QUERY_KEY, init } from './app-init';
import { offerFormerPlan, writeAppInitAtoms } from './app-init-atoms';
import { firstProductsLoaded } from './first-paint';
import { addStoreConfigOfSavedAddress } from './store-config';

const MOST_RETRIES = 3;
const PATIENCE_MS = 400;

/** The offer to retry that shows while there is no answer: the call took long, or has failed. */
export const [, retryOfferReadAtom, retryOfferWriteAtom] = readWriteAtoms<{ retry: () => void } | null>(null);
export const useRetryOffer = createValueHook(retryOfferReadAtom);

export function offerRetry(retry: () => void): void {
  const acceptOffer = () => {
    store.set(retryOfferWriteAtom, null);
    retry();
  };
  store.set(retryOfferWriteAtom, { retry: acceptOffer });
}

/** A saved address known only by its id: its stores must be asked for before the page shows. */
function needsStoreConfig(answer: AppInitData): boolean {
  return Boolean(
    answer.is_enable_dynamic_delivery &&
    getSignedInCustomer(answer.customer_info) &&
    getSavedSelectedAddressIdFromStorage() &&
    !getSelectedAddressFromStorage(),
  );
}

interface FreshAnswer {
  answer: AppInitData;
  /** The answer, or what it says of the stores that serve the saved address. */
  stores: AppInitData;
}

/** The latest answer, until somebody begins the work that it leaves. The page comes first: it needs the atoms alone. */
let freshAnswer: FreshAnswer | undefined;
export function takeFreshAnswer(): FreshAnswer | undefined {
  const taken = freshAnswer;
  freshAnswer = undefined;
  return taken;
}

/** The first initialisation of a launch. Its atoms are filled before the query has its data. */
export const appInitQuery = queryOptions({
  queryKey: INIT_QUERY_KEY,
  async queryFn(): Promise<AppInitData | null> {
    const answer = await init(offerRetry).finally(() => store.set(retryOfferWriteAtom, null));
    const stores = needsStoreConfig(answer) ? await addStoreConfigOfSavedAddress(answer) : answer;
    writeAppInitAtoms(answer, stores);
    offerFormerPlan(answer);
    // The page's own view event names who shops, so it can't wait until the page shows.
    const customer = getSignedInCustomer(answer.customer_info);
    if (customer) appData.setUserInfo(customer);
    freshAnswer = { answer, stores };
    // The home page takes long to draw: whoever only asks for its first products goes before it.
    await new Promise((resolve) => setTimeout(resolve));
    return answer;
  },
  retry: (failures, error) => failures < MOST_RETRIES && !(error instanceof TimeOutError),
  staleTime: Infinity,
  gcTime: Infinity,
});

const hasProductsAtHome = (): boolean =>
  Boolean(store.get(appDataReadAtom)?.widget_config?.[WidgetPages.HOME]?.some(({ unit }) => unit === WidgetUnits.PRODUCT));

/**
 * Configures the app before the first screen is drawn, which would do it too, but later. A moment's wait may
 * spare the placeholders of the page and of its first products.
 */
export async function beginAppInit(): Promise<void> {
  if (!getAppInfo()?.city) return;
  const work = queryClient.prefetchQuery(appInitQuery).then(() => (hasProductsAtHome() ? firstProductsLoaded() : undefined));
  await Promise.race([work, new Promise((resolve) => setTimeout(resolve, PATIENCE_MS))]);
}

/** What is left of a former place would answer for the next one; the home tabs ask anew. */
export function forgetConfiguration(): void {
  store.set(appDataWriteAtom, { data: null, merge: false });
  queryClient.removeQueries({ queryKey: INIT_QUERY_KEY });
}
