import { useIsFocused } from '@react-navigation/native';
import { useEffect, type ReactNode } from 'react';

import { INIT_QUERY_KEY } from '@/features/launch/app-init';
import { useRetryOffer } from '@/features/launch/app-init-query';
import { useAppInitQuery } from '@/features/launch/use-app-init-query';
import { refetchFailedQuietly } from '@/state/query-client';

import { HomeErrorScreen } from './home-error-screen';

const RETRY_MS = 5000;

/** Nobody sees the way to try again while a link's page lies over it, which waits for the same answer. */
function useRetryBehindPage(hasFailed: boolean): void {
  const isHidden = !useIsFocused();
  useEffect(() => {
    if (!hasFailed || !isHidden) return undefined;
    const timer = setTimeout(() => void refetchFailedQuietly({ queryKey: INIT_QUERY_KEY }), RETRY_MS);
    return () => clearTimeout(timer);
  }, [hasFailed, isHidden]);
}

interface AppInitGateProps {
  placeholder: ReactNode;
  children: ReactNode;
}

/** Shows its content once the app is configured; until then a placeholder, or the way to try again. */
export function AppInitGate({ placeholder, children }: AppInitGateProps) {
  const { isReady, isError, isFetching, refetch } = useAppInitQuery();
  const retryOffer = useRetryOffer();
  const hasFailed = isError && !isFetching;
  useRetryBehindPage(hasFailed);

  if (isReady) return children;
  if (retryOffer) return <HomeErrorScreen onRetry={retryOffer.retry} />;
  if (hasFailed) return <HomeErrorScreen onRetry={() => void refetch()} />;
  return placeholder;
}

/** In place of a page that a link has opened before the shop is known. */
export const AwaitShop = ({ children }: { children: ReactNode }) => <AppInitGate placeholder={children}>{children}</AppInitGate>;
