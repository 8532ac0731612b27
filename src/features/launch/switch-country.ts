import { mutationOptions } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { appData } from '@/core/app-data';
import { getAppInfo, getAppid, updateAppInfoItems } from '@/core/app-info';
import { store } from '@/core/atoms';
import { hasNoResponse } from '@/core/errors';
import { asRecord } from '@/core/records/readers';
import { to } from '@/core/result';
import { saveSelectedCountryToStorage } from '@/core/storage';
import { queryClient, runMutation, runQuietly } from '@/state/query-client';

import { getAllLocalitiesMutation } from '../location/localities';
import { nonServiceableLocationWriteAtom } from '../location/location-state';
import { applyConfiguration } from './apply-configuration';
import { INIT_QUERY_KEY, init } from './app-init';
import { offerPreviousPlan } from './app-init-atoms';
import { clearConfiguration, offerRetry, retryOfferWriteAtom } from './app-init-query';
import { loadOnboardingConfig } from './onboarding-config-query';
import { resendLocation } from './refresh-configuration';

const EMPTY_LOCATION = { city: '', subcity: '', express_store_id: '', pincode: '', locality: '', geoLat: '', geoLng: '' };

const setCountryMutation = mutationOptions({
  mutationFn: ({ country }: { country: string }) =>
    Api.post({
      baseURL: apiEndpoints.getBaseUrl(),
      endpoint: '/utils/setCountry',
      postData: { country, appid: getAppid() },
      read: asRecord({}),
    }).catch((error) => {
      // If the response was lost, the server may have switched the country. Send it the location that the app still uses.
      if (hasNoResponse(error)) void resendLocation();
      throw error;
    }),
  onSuccess: (_response, { country }) => void saveSelectedCountryToStorage(country),
});
/** Tells the server which country the next requests are for. */
export const setCountry = (country: string) => runMutation(setCountryMutation, { country });

/** Fetches the configuration. Unlike in background requests, errors can open the error popup, because the customer is waiting. */
const initMutation = mutationOptions({ mutationFn: () => init(offerRetry) });

/**
 * Loads the configuration of the new country. After an error, the home tabs offer a retry, because the data of the old country
 * is already hidden.
 */
async function loadCountryConfiguration(): Promise<void> {
  const [error, response] = await to(runMutation(initMutation).finally(() => store.set(retryOfferWriteAtom, null)));
  if (error) {
    offerRetry(() => void to(loadCountryConfiguration()));
    throw error;
  }
  applyConfiguration(response);
  // Membership plans are only valid in one country, so also replace the offer to resume a previous plan.
  offerPreviousPlan(response);
  void to(runQuietly(getAllLocalitiesMutation, { countryCode: response.country }));
}

/**
 * Switches the app to another country. A customer who had a delivery location in the old country has to select a new one.
 * `onRequested` is called when the request for the new configuration starts. The home tabs then show a skeleton, so the
 * caller can hide its loader.
 */
export async function switchCountry(country: string, onRequested?: () => void): Promise<void> {
  await setCountry(country);
  await loadOnboardingConfig(country);
  if (!getAppInfo()?.city) return clearConfiguration();
  store.set(nonServiceableLocationWriteAtom, null);
  appData.setIsCountrySwitchInProgress(true);
  onRequested?.();
  updateAppInfoItems({ ...EMPTY_LOCATION, country });
  queryClient.setQueryData(INIT_QUERY_KEY, null);
  await loadCountryConfiguration();
}
