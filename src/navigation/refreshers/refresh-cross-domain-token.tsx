import { mutationOptions } from '@tanstack/react-query';
import { useEffect } from 'react';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { store } from '@/core/atoms';
import { asRecord, asText } from '@/core/records/readers';
import { crossDomainTokenWriteAtom, useIsLoggedIn } from '@/state/customer';
import { runQuietly } from '@/state/query-client';

import { onLeavingApp } from './on-leaving-app';

const DELAY_MS = 30 * 60_000;

const crossDomainTokenMutation = mutationOptions({
  mutationFn: () => Api.get({ baseURL: apiEndpoints.getUtilsUrl(), endpoint: '/getCrossDomainToken', read: asRecord({ token: asText }) }),
  onSuccess({ token }) {
    if (token) store.set(crossDomainTokenWriteAtom, token);
  },
});

/**
 * Refreshes a guest's cross-domain token half an hour after the guest has left the app, because the token expires.
 * Signed-in customers have their own token.
 */
export function RefreshCrossDomainToken() {
  const isLoggedIn = useIsLoggedIn();
  useEffect(() => {
    if (isLoggedIn) return undefined;
    return onLeavingApp(DELAY_MS, () => runQuietly(crossDomainTokenMutation));
  }, [isLoggedIn]);
  return null;
}
