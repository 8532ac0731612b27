import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { getAppInfo } from '@/core/app-info';
import { CountryCodes, X_GEO_COUNTRY_HEADER } from '@/core/constants';
import { asOnboardingConfig, type OnboardingConfigAnswer } from '@/core/records/onboarding';
import { asServedCountry } from '@/core/records/place';
import { asMapOf } from '@/core/records/readers';
import { getSelectedCountryFromStorage } from '@/core/storage';

const TIMEOUT_MS = 5000;

/** What a country decides before anything is drawn; nothing where the server has none. */
export interface CountryConfig {
  country: string;
  config: OnboardingConfigAnswer | undefined;
}

function countryOfCaller(headers: Record<string, string | undefined>): string {
  const named = headers[X_GEO_COUNTRY_HEADER] ?? headers[X_GEO_COUNTRY_HEADER.toUpperCase()] ?? headers['X-Geo-Country'] ?? '';
  return asServedCountry(named.toUpperCase()) || CountryCodes.IN;
}

/** For the country that is named or was chosen before, else for the one that the call comes from. */
export async function fetchOnboardingConfigV2(countryCode?: string): Promise<CountryConfig> {
  const chosen = countryCode || getSelectedCountryFromStorage() || getAppInfo()?.country;
  const { data, headers } = await Api.getWithHeaders({
    baseURL: apiEndpoints.getBaseUrl(),
    endpoint: '/utils/onboardingConfigV2',
    timeout: TIMEOUT_MS,
    read: asMapOf(asOnboardingConfig),
  });
  const country = chosen || countryOfCaller(headers);
  // A country without settings of its own takes those of India, not its name: its shoppers would look for their door there.
  const config = data[country] ?? data[CountryCodes.IN];
  const isEmpty = !config || Object.keys(config).length === 0;
  return { country, config: isEmpty ? undefined : { ...config, country } };
}
