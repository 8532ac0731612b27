import { StackActions, useIsFocused, useNavigation } from '@react-navigation/native';
import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';

import { createSelectorHook, store, useAtomValue } from '@/core/atoms';
import { to } from '@/core/result';
import { appDataReadAtom } from '@/state/app-init';

import { appInitQuery, takeFreshAnswer } from './app-init-query';
import { afterFirstPaint } from './first-paint';
import { followUp, pendingPaymentReadAtom, pendingPaymentWriteAtom } from './follow-up';

const useIsInitialised = createSelectorHook(appDataReadAtom, Boolean);

function useFollowUp(isReady: boolean): void {
  // After every drawing: an answer that equals the one before leaves the data as it was.
  useEffect(() => {
    const fresh = isReady ? takeFreshAnswer() : undefined;
    if (fresh) void to(afterFirstPaint().then(() => followUp(fresh.answer, fresh.stores)));
  });
}

/**
 * Replaces the page by that of the unfinished payment. Its route may come with the very answer that names it. Below a
 * link's page the home tabs wait for the same answer: the page in front alone makes way.
 */
function useUnfinishedPayment(): void {
  const navigation = useNavigation();
  const isInFront = useIsFocused();
  const sid = useAtomValue(pendingPaymentReadAtom);
  useEffect(() => {
    if (sid === null || !isInFront) return;
    store.set(pendingPaymentWriteAtom, null);
    navigation.dispatch(StackActions.replace('Retry', { sid }));
  }, [isInFront, navigation, sid]);
}

export function useAppInitQuery() {
  const query = useQuery(appInitQuery);
  useUnfinishedPayment();

  // A city chosen during onboarding fills the entry with its own answer, which configures only a part.
  const isInitialised = useIsInitialised();
  const { data, isFetching, isError, refetch } = query;
  useEffect(() => {
    if (data && !isInitialised && !isFetching && !isError) void refetch();
  }, [data, isInitialised, isFetching, isError, refetch]);

  const isReady = Boolean(data) && isInitialised;
  useFollowUp(isReady);
  return { ...query, isReady };
}
