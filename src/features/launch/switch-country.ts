import { mutationOptions } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { appData } from '@/core/app-data';
import { getAppInfo, getAppid } from '@/core/app-info';
import { store } from '@/core/cells';
import { asRecord } from '@/core/records/readers';
import { saveSelectedCountryToStorage } from '@/core/storage';
import { runMutation } from '@/state/query-client';

import { nonServiceableLocationWriteAtom } from '../location/app-info';
import { forgetConfiguration } from './app-init-query';
import { loadOnboardingConfig } from './onboarding-config-query';
import { movingShop } from './refresh-app';
import { reinitialiseApp } from './reinitialise';

const NOWHERE = { city: '', subcity: '', express_store_id: '', pincode: '', locality: '', geoLat: '', geoLng: '' };

const setCountrySync = mutationOptions({
  mutationFn: ({ country }: { country: string }) =>
    movingShop(
      Api.post({
        baseURL: apiEndpoints.getBaseUrl(),
        endpoint: '/utils/setCountry',
        postData: { country, appid: getAppid() },
        read: asRecord({}),
      }),
    ),
  onSuccess: (_answer, { country }) => void saveSelectedCountryToStorage(country),
});
/** Tells the shop which country the next answers are for. */
export const setCountry = (country: string) => runMutation(setCountrySync, { country });

/**
 * Moves the app to another country. A shopper who had a place in the old one chooses a new one then.
 * `onAsked` is told when the new country's configuration, which has a placeholder and a retry, is on its way.
 */
export async function switchCountry(country: string, onAsked?: () => void): Promise<void> {
  await setCountry(country);
  await loadOnboardingConfig(country);
  if (!getAppInfo()?.city) return forgetConfiguration();
  store.set(nonServiceableLocationWriteAtom, null);
  appData.setIsCountrySwitchInProgress(true);
  onAsked?.();
  await reinitialiseApp({ location: { ...NOWHERE, country }, shouldCallLocalitiesApi: true });
}
