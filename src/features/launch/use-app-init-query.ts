import { StackActions, useIsFocused, useNavigation } from '@react-navigation/native';
import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';

import { createSelectorHook, store, useAtomValue } from '@/core/atoms';
import { to } from '@/core/result';
import { appDataReadAtom } from '@/state/app-init';

import { appInitQuery, takeLatestInitResult } from './app-init-query';
import { afterFirstPaint } from './first-paint';
import { runAfterAppInit, pendingPaymentReadAtom, pendingPaymentWriteAtom } from './after-app-init';

const useHasAppData = createSelectorHook(appDataReadAtom, Boolean);

function useRunAfterAppInit(isReady: boolean): void {
  // No dependency array: a response that equals the previous one doesn't change `data`, so this has to run after every render.
  useEffect(() => {
    const result = isReady ? takeLatestInitResult() : undefined;
    if (result) void to(afterFirstPaint().then(() => runAfterAppInit(result.response, result.stores)));
  });
}

/**
 * Replaces the screen that uses this hook with the retry screen if a payment is unfinished. While another screen covers it, for
 * example a product from a launch link, waits until the customer goes back.
 */
function useUnfinishedPayment(): void {
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const sid = useAtomValue(pendingPaymentReadAtom);
  useEffect(() => {
    if (sid === null || !isFocused) return;
    store.set(pendingPaymentWriteAtom, null);
    navigation.dispatch(StackActions.replace('Retry', { sid }));
  }, [isFocused, navigation, sid]);
}

export function useAppInitQuery() {
  const query = useQuery(appInitQuery);
  useUnfinishedPayment();

  // If the customer selects a city before the first init response, the cache entry contains only the set-city response. Fetch
  // the whole configuration.
  const hasAppData = useHasAppData();
  const { data, isFetching, isError, refetch } = query;
  useEffect(() => {
    if (data && !hasAppData && !isFetching && !isError) void refetch();
  }, [data, hasAppData, isFetching, isError, refetch]);

  const isReady = Boolean(data) && hasAppData;
  useRunAfterAppInit(isReady);
  return { ...query, isReady };
}
