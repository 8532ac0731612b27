import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { getAppInfo } from '@/core/app-info';
import { CountryCodes, X_GEO_COUNTRY_HEADER } from '@/core/constants';
import { asOnboardingConfig, type OnboardingConfigResponse } from '@/core/records/onboarding';
import { asServedCountry } from '@/core/records/location';
import { asMapOf } from '@/core/records/readers';
import { getSelectedCountryFromStorage } from '@/core/storage';

const TIMEOUT_MS = 5000;

/** The onboarding configuration of a country. `config` is undefined if the response contains none that can be used. */
export interface CountryConfig {
  country: string;
  config: OnboardingConfigResponse | undefined;
}

function getCountryFromHeaders(headers: Record<string, string | undefined>): string {
  const headerValue = headers[X_GEO_COUNTRY_HEADER] ?? headers[X_GEO_COUNTRY_HEADER.toUpperCase()] ?? headers['X-Geo-Country'] ?? '';
  return asServedCountry(headerValue.toUpperCase()) || CountryCodes.IN;
}

/**
 * Fetches the onboarding configuration for `countryCode`, or else for the stored country, or else for the country that the
 * request comes from.
 */
export async function fetchOnboardingConfigV2(countryCode?: string): Promise<CountryConfig> {
  const selectedCountry = countryCode || getSelectedCountryFromStorage() || getAppInfo()?.country;
  const { data, headers } = await Api.getWithHeaders({
    baseURL: apiEndpoints.getBaseUrl(),
    endpoint: '/utils/onboardingConfigV2',
    timeout: TIMEOUT_MS,
    read: asMapOf(asOnboardingConfig),
  });
  const country = selectedCountry || getCountryFromHeaders(headers);
  // A country without its own configuration uses that of India, but with its own country code. Otherwise, its
  // customers would search for their address in India.
  const config = data[country] ?? data[CountryCodes.IN];
  const isEmpty = !config || Object.keys(config).length === 0;
  return { country, config: isEmpty ? undefined : { ...config, country } };
}
