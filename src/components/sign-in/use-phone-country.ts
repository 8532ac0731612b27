import { getSelectedCountryFromStorage } from '@/core/storage';
import { useCountryCode } from '@/state/app-init';

/** Returns the country of the phone number. During the onboarding there is no init response yet, so the stored country is used. */
export const usePhoneCountry = (): string => useCountryCode() || getSelectedCountryFromStorage();
