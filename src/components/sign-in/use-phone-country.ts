import { getSelectedCountryFromStorage } from '@/core/storage';
import { useCountryCode } from '@/state/app-init';

/** Returns the country for phone numbers. During the onboarding, there is no init response yet, so this is the stored country. */
export const usePhoneCountry = (): string => useCountryCode() || getSelectedCountryFromStorage();
