// Hears of a step back before the navigation does.
import '@/platform/back-press';

import { NavigationContainer, createNavigationContainerRef } from '@react-navigation/native';
import { QueryClientProvider } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { SafeAreaProvider, initialWindowMetrics } from 'react-native-safe-area-context';

import { MembershipSheets } from '@/components/membership/membership-sheets';
import { OrderRatingSheet } from '@/components/orders/order-rating-sheet';
import { ProductVariantsBottomSheet } from '@/components/product-variants/product-variants-sheet';
import { FirstProducts } from '@/components/widget-page/first-products';
import { store } from '@/core/atoms';
import { ClarityTracking } from '@/core/session-recording';
import { prepareSheets } from '@/design-system/app-sheet';
import { FullScreenLoader } from '@/design-system/full-screen-loader';
import { PopupLayers } from '@/design-system/popup-layers';
import { ToastHost } from '@/design-system/toast-host';
import { windowSize } from '@/design-system/window-size';
import { beginAppInit } from '@/features/launch/app-init-query';
import { afterFirstPaint } from '@/features/launch/first-paint';
import { decideFirstScreen } from '@/features/launch/first-screen';
import { doublePressGuard } from '@/platform/double-press';
import { splash } from '@/platform/splash';
import { appDataReadAtom } from '@/state/app-init';
import { queryClient } from '@/state/query-client';

import { appStartMetrics } from './app-start-metrics';
import { CodePushInstall } from './code-push-install';
import { CustomStatusBar } from './custom-status-bar';
import { GlobalErrorPopup } from './global-error-popup';
import { linking } from './linking';
import { RefreshCategories } from './refreshers/refresh-categories';
import { RefreshCrossDomainToken } from './refreshers/refresh-cross-domain-token';
import { RefreshDeliveryTimes } from './refreshers/refresh-delivery-times';
import { RootNavigator } from './root-navigator';
import { reportFirstScreen, reportScreen } from './screen-reports';
import { reportLaunch, startServices } from './start-up';

/** Browsers would be measured after a first drawing without content. Their pages keep clear of the notch by themselves. */
const firstMetrics = initialWindowMetrics ?? {
  frame: { x: 0, y: 0, ...windowSize },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};

const navigationRef = createNavigationContainerRef();
/** After the first drawing; most shoppers open no sheet before. */
const SHEETS_DELAY_MS = 1500;

/** Nothing is drawn before the country's configuration has settled: it decides the first screen. */
function useIsConfigured(): boolean {
  const [isConfigured, setIsConfigured] = useState(false);
  useEffect(() => {
    const decision = decideFirstScreen();
    // Modules load when they are first named: here, once the calls have left, which they do at the end of this turn.
    const isReported = new Promise<void>((resolve) => {
      setTimeout(() => {
        // Before any page tells of itself.
        reportLaunch();
        void RootNavigator;
        resolve();
      });
    });
    void Promise.all([decision.then(beginAppInit), isReported]).then(() => setIsConfigured(true));
  }, []);
  return isConfigured;
}

const Refreshers = () => (
  <>
    <RefreshCategories />
    <RefreshCrossDomainToken />
    <RefreshDeliveryTimes />
  </>
);

const Overlays = () => (
  <>
    <ToastHost />
    <FullScreenLoader />
    <PopupLayers />
    <GlobalErrorPopup />
    <CodePushInstall />
  </>
);

/** The page in front; nothing while the home tabs are being drawn. Until the shop has answered, an outline stands in for them. */
function getScreen(): string {
  const name = navigationRef.getCurrentRoute()?.name ?? '';
  if (name !== 'HomeTab') return name;
  return store.get(appDataReadAtom) ? '' : 'HomeLoader';
}

/** Whether the home tabs came with the first drawing. Later they are a change, which reports the page in front. */
const hasTabs = (): boolean => Boolean(navigationRef.getRootState()?.routes.some(({ name, state }) => name === 'HomeTab' && state));

/** The app with its screens. What the first one does not need is drawn after it. */
function Shell() {
  const lastScreen = useRef('');
  const [isPainted, setPainted] = useState(false);

  const onReady = () => {
    splash.hide();
    appStartMetrics.recordSplashHidden();
    lastScreen.current = getScreen();
    // The recorder starts paused; the server decides whether it runs.
    ClarityTracking.initialize({ screenName: lastScreen.current });
    reportFirstScreen(lastScreen.current, hasTabs());
    void afterFirstPaint().then(() => {
      setPainted(true);
      startServices();
      setTimeout(prepareSheets, SHEETS_DELAY_MS);
    });
  };
  const onStateChange = () => {
    const screen = getScreen();
    if (!screen) return;
    reportScreen(screen, screen !== lastScreen.current);
    lastScreen.current = screen;
  };

  return (
    <SafeAreaProvider initialMetrics={firstMetrics} {...doublePressGuard}>
      <NavigationContainer ref={navigationRef} linking={linking} navigationInChildEnabled onReady={onReady} onStateChange={onStateChange}>
        <RootNavigator />
        {isPainted && <ProductVariantsBottomSheet />}
        {isPainted && <MembershipSheets />}
        {isPainted && <OrderRatingSheet />}
      </NavigationContainer>
      {isPainted && <Refreshers />}
      <CustomStatusBar />
      {isPainted && <Overlays />}
    </SafeAreaProvider>
  );
}

export function App() {
  const isConfigured = useIsConfigured();
  return <QueryClientProvider client={queryClient}>{isConfigured ? <Shell /> : <FirstProducts />}</QueryClientProvider>;
}
