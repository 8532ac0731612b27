import { useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';

import type { BannerItem } from '@/core/records/banner';
import { useCountryCode } from '@/state/app-init';

import { getBannerTarget } from './banner-target';

/** Leads to where a pressed banner, story or button of the server points; nowhere when it names no page. */
export function useBannerClick(): (banner: BannerItem) => void {
  const { navigate } = useNavigation();
  const countryCode = useCountryCode();
  return useCallback(
    (banner) => {
      const target = getBannerTarget(banner, countryCode);
      // The server names the route.
      if (target) navigate(...([target.name, target.params] as never));
    },
    [navigate, countryCode],
  );
}
