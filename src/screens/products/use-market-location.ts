import { useEffect, useState } from 'react';

import { GeolocationError } from '@/core/errors';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { useLatestCallback } from '@/design-system/use-latest-callback';
import { setClmLocationMutation } from '@/features/catalogue/market-location';
import { getCurrentLocation } from '@/features/location/position';
import { runMutation } from '@/state/query-client';

async function sendLocation(): Promise<void> {
  const { coords } = await getCurrentLocation();
  await runMutation(setClmLocationMutation, { geoLat: coords.latitude, geoLng: coords.longitude });
}

/** Sends the device location for Corlane Market. Its products depend on the location, so they load only after that. */
export function useMarketLocation(isMarket: boolean) {
  const [isKnown, setKnown] = useState(false);
  const [isRefused, setRefused] = useState(false);

  const locate = useLatestCallback(async () => {
    const [error] = await to(runWithLoader(sendLocation));
    setKnown(!error);
    setRefused(error instanceof GeolocationError && Boolean(error.noLocationService || error.permissionDenied));
  });

  useEffect(() => {
    if (isMarket && !isKnown) void locate();
  }, [isMarket, isKnown, locate]);

  return { needsLocation: isMarket && !isKnown, isRefused, closeRefusal: () => setRefused(false), locate };
}
