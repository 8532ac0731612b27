import { Component, Suspense, type ReactNode } from 'react';

import { HomeErrorScreen } from '@/components/app-init-gate/home-error-screen';
import { logSentry } from '@/core/crash-log';

import { renewFailedScreens } from './lazy-screen';

interface Props {
  children: ReactNode;
}

/** A screen that cannot be loaded or drawn says so in its own place, and can be tried again. */
class ScreenBoundary extends Component<Props, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: Error) {
    logSentry({ message: `SCREEN :: ${error.message}`, level: 'error' });
  }

  override render() {
    if (!this.state.hasFailed) return this.props.children;
    const retry = () => {
      renewFailedScreens();
      this.setState({ hasFailed: false });
    };
    return <HomeErrorScreen onRetry={retry} />;
  }
}

/** What every screen stands in. */
export const ScreenFrame = ({ children }: Props) => (
  <ScreenBoundary>
    <Suspense fallback={null}>{children}</Suspense>
  </ScreenBoundary>
);
