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
  const [isSent, setSent] = useState(false);
  const [isPermissionModalOpen, setPermissionModalOpen] = useState(false);

  const locate = useLatestCallback(async () => {
    const [error] = await to(runWithLoader(sendLocation));
    setSent(!error);
    setPermissionModalOpen(error instanceof GeolocationError && Boolean(error.noLocationService || error.permissionDenied));
  });

  useEffect(() => {
    if (isMarket && !isSent) void locate();
  }, [isMarket, isSent, locate]);

  return { needsLocation: isMarket && !isSent, isPermissionModalOpen, closePermissionModal: () => setPermissionModalOpen(false), locate };
}
