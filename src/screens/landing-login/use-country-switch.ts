import { useEffect, useRef } from 'react';

import { Analytics } from '@/analytics/analytics';
import { CountryCodes } from '@/core/constants';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { setCountry, switchCountry } from '@/features/launch/switch-country';

/**
 * Returns a function that switches the app to another country. In the UAE, the hook also sends the country to the server
 * when the screen opens.
 */
export function useCountrySwitch(country: string): (selected: string) => Promise<void> {
  const isSwitched = useRef(false);

  // After a switch, `switchCountry` has already sent the country.
  useEffect(() => {
    if (country === CountryCodes.AE && !isSwitched.current) void to(setCountry(country));
  }, [country]);

  return async (selected) => {
    isSwitched.current = true;
    await to(runWithLoader(() => switchCountry(selected)));
    Analytics.onboarding.landingPage.trackClickSwitchCountry({ country: selected });
  };
}
