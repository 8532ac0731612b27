import { Experiments } from '@/analytics/experiment';
import { createSelectorHook, createSetterHook, createValueHook, readWriteAtoms, store } from '@/core/atoms';
import type { OnboardingConfig, OnboardingConfigAnswer } from '@/core/records/onboarding';
import { isValidHexColor } from '@/design-system/tokens';

/** What a country decides before anything is drawn. */
export const [__onboardingConfigAtom, onboardingConfigReadAtom, onboardingConfigWriteAtom] = readWriteAtoms<
  OnboardingConfig | null,
  OnboardingConfigAnswer
>(null, (answer, _get, set, baseAtom) =>
  set(baseAtom, {
    isGeolocationBasedOnboardingEnabled: answer.is_geo_location_enabled,
    country: answer.country,
    countries: answer.countries,
    phoneCountryCode: answer.phone_country_code,
    canSwitchCountry: answer.can_switch_country,
    authToken: answer.token,
    statusBarColor: isValidHexColor(answer.statusbar_color) ? answer.statusbar_color : '',
    landingImage: answer.landing_image,
    mapProviderConfig: answer.map_provider_config,
  }),
);
export const useGetOnboardingConfigAtom = createValueHook(onboardingConfigReadAtom);
export const useSetOnboardingConfigAtom = createSetterHook(onboardingConfigWriteAtom);

export const useCountryCodeFromOnboardingConfig = createSelectorHook(onboardingConfigReadAtom, (config) => config?.country);
export const useCountriesFromOnboardingConfig = createSelectorHook(onboardingConfigReadAtom, (config) => config?.countries);
export function useCountryInfoFromOnboardingConfig(code: string) {
  return useCountriesFromOnboardingConfig()?.find((country) => country.code === code);
}

/** Newcomers find their place on a map where the country wants it and the experiment chose them. Each question is reported. */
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

/** Set once the shopper has dealt with the address question of the home page, for the rest of the run. */
export const [__disableAddressModalAtom, disableAddressModalReadAtom, disableAddressModalWriteAtom] = readWriteAtoms(false);
export const useGetDisableAddressModalAtom = createValueHook(disableAddressModalReadAtom);
export const useSetDisableAddressModalAtom = createSetterHook(disableAddressModalWriteAtom);

/** Whether the address question may be asked; until somebody says so, a missing pin decides. */
export const [__canShowAddressModalAtom, canShowAddressModalReadAtom, canShowAddressModalWriteAtom] = readWriteAtoms<boolean | undefined>(
  undefined,
);
export const useGetCanShowAddressModalAtom = createValueHook(canShowAddressModalReadAtom);
export const useSetCanShowAddressModalAtom = createSetterHook(canShowAddressModalWriteAtom);
