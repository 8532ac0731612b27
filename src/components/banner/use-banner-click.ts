import { useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';

import type { BannerItem } from '@/core/records/banner';
import { useCountryCode } from '@/state/app-init';

import { getBannerTarget } from './banner-target';

/** Returns a function that opens the target of a banner, story or floating button. It does nothing if there is no valid target. */
export function useBannerClick(): (banner: BannerItem) => void {
  const { navigate } = useNavigation();
  const countryCode = useCountryCode();
  return useCallback(
    (banner) => {
      const target = getBannerTarget(banner, countryCode);
      // The route name may come from the server, so TypeScript can't check it.
      if (target) navigate(...([target.name, target.params] as never));
    },
    [navigate, countryCode],
  );
}
