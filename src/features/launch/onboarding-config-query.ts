import { useCallback, useState } from 'react';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { getAppInfo } from '@/core/app-info';
import { store } from '@/core/cells';
import { CountryCodes, X_GEO_COUNTRY_HEADER } from '@/core/constants';
import { asOnboardingConfig, type OnboardingConfigAnswer } from '@/core/records/onboarding';
import { asMapOf } from '@/core/records/readers';
import { to } from '@/core/result';
import { getSelectedCountryFromStorage, saveSelectedCountryToStorage } from '@/core/storage';
import { crossDomainTokenWriteAtom } from '@/state/customer';
import { mapProviderWriteAtom, performTileServerHealthCheck } from '@/state/map-provider';
import { onboardingConfigWriteAtom } from '@/state/onboarding-config';

const TIMEOUT_MS = 5000;
const SERVED: readonly string[] = [CountryCodes.IN, CountryCodes.AE, CountryCodes.OM];

function countryOfCaller(headers: Record<string, string | undefined>): string {
  const named =
    headers[X_GEO_COUNTRY_HEADER] ?? headers[X_GEO_COUNTRY_HEADER.toUpperCase()] ?? headers['X-Geo-Country'] ?? '';
  const code = named.toUpperCase();
  return SERVED.includes(code) ? code : CountryCodes.IN;
}

export async function fetchOnboardingConfigV2(
  chosenCountry: string | undefined,
): Promise<{ country: string; config: OnboardingConfigAnswer | undefined }> {
  const { data, headers } = await Api.getWithHeaders({
    baseURL: apiEndpoints.getBaseUrl(),
    endpoint: '/utils/onboardingConfigV2',
    timeout: TIMEOUT_MS,
    read: asMapOf(asOnboardingConfig),
  });
  const country = chosenCountry || countryOfCaller(headers);
  return { country, config: data[country] ?? data[CountryCodes.IN] };
}

/** Spreads a country's configuration over shared state. A failure leaves everything as it was. */
export async function loadOnboardingConfig(countryCode?: string): Promise<void> {
  const chosen = countryCode || getSelectedCountryFromStorage() || getAppInfo()?.country || undefined;
  const [error, answer] = await to(fetchOnboardingConfigV2(chosen));
  const config = answer?.config;
  if (error || !config || Object.keys(config).length === 0) return;

  store.set(onboardingConfigWriteAtom, config);
  store.set(crossDomainTokenWriteAtom, config.token ?? null);
  if (config.map_provider_config) {
    store.set(mapProviderWriteAtom, config.map_provider_config);
    void performTileServerHealthCheck(config.map_provider_config);
  }
  saveSelectedCountryToStorage(answer.country);
}

export function useFetchOnboardingConfig(): { isLoading: boolean; fetch: (countryCode?: string) => Promise<void> } {
  const [isLoading, setIsLoading] = useState(true);
  const fetch = useCallback(async (countryCode?: string) => {
    await loadOnboardingConfig(countryCode);
    setIsLoading(false);
  }, []);
  return { isLoading, fetch };
}
