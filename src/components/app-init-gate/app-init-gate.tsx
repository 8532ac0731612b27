import type { ReactNode } from 'react';

import { useAppInitQuery, useWayOut } from '@/features/launch/app-init-query';

import { HomeErrorScreen } from './home-error-screen';

interface AppInitGateProps {
  placeholder: ReactNode;
  children: ReactNode;
}

/** Shows its content once the app is configured; until then a placeholder, or the way to try again. */
export function AppInitGate({ placeholder, children }: AppInitGateProps) {
  const { isReady, isError, isFetching, refetch } = useAppInitQuery();
  const wayOut = useWayOut();

  if (isReady) return children;
  if (wayOut) return <HomeErrorScreen onRetry={wayOut.retry} />;
  if (isError && !isFetching) return <HomeErrorScreen onRetry={() => void refetch()} />;
  return placeholder;
}

/** In place of a page that a link has opened before the shop is known. */
export const AwaitShop = ({ children }: { children: ReactNode }) => <AppInitGate placeholder={children}>{children}</AppInitGate>;
