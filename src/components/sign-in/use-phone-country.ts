import { getSelectedCountryFromStorage } from '@/core/storage';
import { useCountryCode } from '@/state/app-init';

/** The country of the number that signs in; during the onboarding the app is not configured yet. */
export const usePhoneCountry = (): string => useCountryCode() || getSelectedCountryFromStorage();
