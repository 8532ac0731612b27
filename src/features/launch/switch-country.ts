import { mutationOptions } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { appData } from '@/core/app-data';
import { getAppInfo, getAppid, updateAppInfoItems } from '@/core/app-info';
import { store } from '@/core/atoms';
import { isUnanswered } from '@/core/errors';
import { asRecord } from '@/core/records/readers';
import { to } from '@/core/result';
import { saveSelectedCountryToStorage } from '@/core/storage';
import { queryClient, runMutation, runQuietly } from '@/state/query-client';

import { getAllLocalitiesMutation } from '../location/localities';
import { nonServiceableLocationWriteAtom } from '../location/place-state';
import { adoptConfiguration } from './adopt-configuration';
import { INIT_QUERY_KEY, init } from './app-init';
import { offerFormerPlan } from './app-init-atoms';
import { forgetConfiguration, offerRetry, retryOfferWriteAtom } from './app-init-query';
import { loadOnboardingConfig } from './onboarding-config-query';
import { refreshNow } from './refresh-app';

const NOWHERE = { city: '', subcity: '', express_store_id: '', pincode: '', locality: '', geoLat: '', geoLng: '' };

const setCountryMutation = mutationOptions({
  mutationFn: ({ country }: { country: string }) =>
    Api.post({
      baseURL: apiEndpoints.getBaseUrl(),
      endpoint: '/utils/setCountry',
      postData: { country, appid: getAppid() },
      read: asRecord({}),
    }).catch((error) => {
      // It may have gone there although no answer came: it is told who has stayed.
      if (isUnanswered(error)) void refreshNow();
      throw error;
    }),
  onSuccess: (_answer, { country }) => void saveSelectedCountryToStorage(country),
});
/** Tells the shop which country the next answers are for. */
export const setCountry = (country: string) => runMutation(setCountryMutation, { country });

/** The shopper has asked for it, and hears of a lost connection. */
const initMutation = mutationOptions({ mutationFn: () => init(offerRetry) });

/** Nothing of the former country shows any more. Until there is an answer, the home tabs offer to ask again. */
async function configureCountry(): Promise<void> {
  const [error, answer] = await to(runMutation(initMutation).finally(() => store.set(retryOfferWriteAtom, null)));
  if (error) {
    offerRetry(() => void to(configureCountry()));
    throw error;
  }
  adoptConfiguration(answer);
  // Plans are sold in one country alone.
  offerFormerPlan(answer);
  void to(runQuietly(getAllLocalitiesMutation, { countryCode: answer.country }));
}

/**
 * Moves the app to another country. A shopper who had a place in the old one chooses a new one then.
 * `onRequested` is told when the new country's configuration, which has a placeholder and a retry, is on its way.
 */
export async function switchCountry(country: string, onRequested?: () => void): Promise<void> {
  await setCountry(country);
  await loadOnboardingConfig(country);
  if (!getAppInfo()?.city) return forgetConfiguration();
  store.set(nonServiceableLocationWriteAtom, null);
  appData.setIsCountrySwitchInProgress(true);
  onRequested?.();
  updateAppInfoItems({ ...NOWHERE, country });
  queryClient.setQueryData(INIT_QUERY_KEY, null);
  await configureCountry();
}
