import { useIsFocused } from '@react-navigation/native';
import { useEffect, type ReactNode } from 'react';

import { INIT_QUERY_KEY } from '@/features/launch/app-init';
import { useWayOut } from '@/features/launch/app-init-query';
import { useAppInitQuery } from '@/features/launch/use-app-init-query';
import { askAgainQuietly } from '@/state/query-client';

import { HomeErrorScreen } from './home-error-screen';

const ASK_AGAIN_MS = 5000;

/** Nobody sees the way to try again while a link's page lies over it, which waits for the same answer. */
function useAskAgainBehindPage(hasFailed: boolean): void {
  const isHidden = !useIsFocused();
  useEffect(() => {
    if (!hasFailed || !isHidden) return undefined;
    const timer = setTimeout(() => void askAgainQuietly({ queryKey: INIT_QUERY_KEY }), ASK_AGAIN_MS);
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
  const wayOut = useWayOut();
  const hasFailed = isError && !isFetching;
  useAskAgainBehindPage(hasFailed);

  if (isReady) return children;
  if (wayOut) return <HomeErrorScreen onRetry={wayOut.retry} />;
  if (hasFailed) return <HomeErrorScreen onRetry={() => void refetch()} />;
  return placeholder;
}

/** In place of a page that a link has opened before the shop is known. */
export const AwaitShop = ({ children }: { children: ReactNode }) => <AppInitGate placeholder={children}>{children}</AppInitGate>;
