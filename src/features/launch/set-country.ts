import { mutationOptions } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { getAppid } from '@/core/app-info';
import { saveSelectedCountryToStorage } from '@/core/storage';

const setCountry = ({ country }: { country: string }) =>
  Api.post({ baseURL: apiEndpoints.getBaseUrl(), endpoint: '/utils/setCountry', postData: { country, appid: getAppid() } });

/** Tells the shop which country the next answers are for. */
export const setCountrySync = mutationOptions({
  mutationFn: setCountry,
  onSuccess: (_answer, { country }) => void saveSelectedCountryToStorage(country),
});
