import { Experiments } from '@/analytics/experiment';
import { createSelectorHook, createSetterHook, createValueHook, readWriteAtoms, store } from '@/core/atoms';
import type { OnboardingConfig, OnboardingConfigResponse } from '@/core/records/onboarding';
import { isValidHexColor } from '@/design-system/tokens';

/** The onboarding configuration of the selected country, fetched before the first screen renders. Null if it could not be fetched. */
export const [__onboardingConfigAtom, onboardingConfigReadAtom, onboardingConfigWriteAtom] = readWriteAtoms<
  OnboardingConfig | null,
  OnboardingConfigResponse
>(null, (response, _get, set, baseAtom) =>
  set(baseAtom, {
    isGeolocationBasedOnboardingEnabled: response.is_geo_location_enabled,
    country: response.country,
    countries: response.countries,
    phoneCountryCode: response.phone_country_code,
    canSwitchCountry: response.can_switch_country,
    authToken: response.token,
    statusBarColor: isValidHexColor(response.statusbar_color) ? response.statusbar_color : '',
    landingImage: response.landing_image,
    mapProviderConfig: response.map_provider_config,
  }),
);
export const useGetOnboardingConfigAtom = createValueHook(onboardingConfigReadAtom);
export const useSetOnboardingConfigAtom = createSetterHook(onboardingConfigWriteAtom);

export const useCountryCodeFromOnboardingConfig = createSelectorHook(onboardingConfigReadAtom, (config) => config?.country);
export const useCountriesFromOnboardingConfig = createSelectorHook(onboardingConfigReadAtom, (config) => config?.countries);
export function useCountryInfoFromOnboardingConfig(code: string) {
  return useCountriesFromOnboardingConfig()?.find((country) => country.code === code);
}

/**
 * Returns whether customers select their location on a map. This depends on the country and on an A/B test. In countries with
 * this feature, each call logs that the customer takes part in the test.
 */
export function getIsGeolocationOnboardingActive(): boolean {
  if (!store.get(onboardingConfigReadAtom)?.isGeolocationBasedOnboardingEnabled) return false;
  Experiments.geoLocationOnboarding.startExperiment();
  return Experiments.geoLocationOnboarding.isNewVariant();
}
const useIsEnabled = createSelectorHook(onboardingConfigReadAtom, (config) => Boolean(config?.isGeolocationBasedOnboardingEnabled));
export function useIsGeolocationOnboardingActive(): boolean {
  useIsEnabled();
  return getIsGeolocationOnboardingActive();
}

/**
 * True if the address modal of the home screen must stay closed until the app restarts: after the customer has used it, has
 * left the home screen or has started a checkout.
 */
export const [__disableAddressModalAtom, disableAddressModalReadAtom, disableAddressModalWriteAtom] = readWriteAtoms(false);
export const useGetDisableAddressModalAtom = createValueHook(disableAddressModalReadAtom);
export const useSetDisableAddressModalAtom = createSetterHook(disableAddressModalWriteAtom);

/**
 * If false, the address modal stays closed. The app sets this to false when the customer selects an address in the modal, and to
 * true when it removes a wrong map pin. Even then, the modal stays closed if `disableAddressModalReadAtom` is true.
 */
export const [__canShowAddressModalAtom, canShowAddressModalReadAtom, canShowAddressModalWriteAtom] = readWriteAtoms<boolean | undefined>(
  undefined,
);
export const useGetCanShowAddressModalAtom = createValueHook(canShowAddressModalReadAtom);
export const useSetCanShowAddressModalAtom = createSetterHook(canShowAddressModalWriteAtom);
