import { useIsFocused } from '@react-navigation/native';
import { useEffect, type ReactNode } from 'react';

import { INIT_QUERY_KEY } from '@/features/launch/app-init';
import { useRetryOffer } from '@/features/launch/app-init-query';
import { useAppInitQuery } from '@/features/launch/use-app-init-query';
import { refetchFailedQuietly } from '@/state/query-client';

import { HomeErrorScreen } from './home-error-screen';

const RETRY_MS = 5000;

/**
 * Retries a failed init request automatically while another screen covers the retry button. The covering screen, e.g. one opened by a
 * deep link, may need the init response too.
 */
function useRetryWhileCovered(hasFailed: boolean): void {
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

/** Renders its children once the app is configured; until then the placeholder, or an error screen with a retry button. */
export function AppInitGate({ placeholder, children }: AppInitGateProps) {
  const { isReady, isError, isFetching, refetch } = useAppInitQuery();
  const retryOffer = useRetryOffer();
  const hasFailed = isError && !isFetching;
  useRetryWhileCovered(hasFailed);

  if (isReady) return children;
  if (retryOffer) return <HomeErrorScreen onRetry={retryOffer.retry} />;
  if (hasFailed) return <HomeErrorScreen onRetry={() => void refetch()} />;
  return placeholder;
}

/**
 * Shows the skeleton of a screen (`children`) until the app is configured, e.g. after a deep link. The screen then replaces this
 * component. If the configuration loads slowly or fails to load, shows a retry button.
 */
export const AwaitAppInit = ({ children }: { children: ReactNode }) => <AppInitGate placeholder={children}>{children}</AppInitGate>;
