import { useCallback, useState } from 'react';

import { store } from '@/core/atoms';
import { to } from '@/core/result';
import { saveSelectedCountryToStorage } from '@/core/storage';
import { crossDomainTokenWriteAtom } from '@/state/customer';
import { mapProviderWriteAtom, performTileServerHealthCheck } from '@/state/map-provider';
import { onboardingConfigWriteAtom } from '@/state/onboarding-config';

import { fetchOnboardingConfigV2, type CountryConfig } from './onboarding-config-call';

/** Writes the onboarding configuration of a country to the shared state. */
export function applyOnboardingConfig({ country, config }: CountryConfig): void {
  if (!config) return;

  store.set(onboardingConfigWriteAtom, config);
  store.set(crossDomainTokenWriteAtom, config.token ?? null);
  if (config.map_provider_config) {
    store.set(mapProviderWriteAtom, config.map_provider_config);
    void performTileServerHealthCheck(config.map_provider_config);
  }
  saveSelectedCountryToStorage(country);
}

/** Fetches and applies an onboarding configuration. An error changes nothing. */
export async function loadOnboardingConfig(countryCode?: string): Promise<void> {
  const [error, response] = await to(fetchOnboardingConfigV2(countryCode));
  if (!error) applyOnboardingConfig(response);
}

export function useFetchOnboardingConfig(): { isLoading: boolean; fetch: (countryCode?: string) => Promise<void> } {
  const [isLoading, setIsLoading] = useState(true);
  const fetch = useCallback(async (countryCode?: string) => {
    await loadOnboardingConfig(countryCode);
    setIsLoading(false);
  }, []);
  return { isLoading, fetch };
}
