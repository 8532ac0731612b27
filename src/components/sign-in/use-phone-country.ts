import { getSelectedCountryFromStorage } from '@/core/storage';
import { useCountryCode } from '@/state/app-init';

/** Returns the country for phone numbers. Without an init response, for example during the onboarding, this is the stored country. */
export const usePhoneCountry = (): string => useCountryCode() || getSelectedCountryFromStorage();
