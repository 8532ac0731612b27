// On the web, this module has to handle back navigation before React Navigation does.
import '@/platform/back-press';

import { NavigationContainer, createNavigationContainerRef } from '@react-navigation/native';
import { QueryClientProvider } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaProvider, initialWindowMetrics } from 'react-native-safe-area-context';

import { MembershipSheets } from '@/components/membership/membership-sheets';
import { OrderRatingSheet } from '@/components/orders/order-rating-sheet';
import { ProductVariantsBottomSheet } from '@/components/product-variants/product-variants-sheet';
import { FirstProducts } from '@/components/widget-page/first-products';
import { store } from '@/core/atoms';
import { ClarityTracking } from '@/core/session-recording';
import { preloadSheets } from '@/design-system/app-sheet';
import { FullScreenLoader } from '@/design-system/full-screen-loader';
import { PopupLayers } from '@/design-system/popup-layers';
import { ToastHost } from '@/design-system/toast-host';
import { windowSize } from '@/design-system/window-size';
import { startAppInit } from '@/features/launch/app-init-query';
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
import { reportLaunch, startServices } from './launch-tasks';

/**
 * On the web, SafeAreaProvider would first render without content to measure the window, so it gets initial values.
 * The insets are 0, because browsers keep pages clear of the notch.
 */
const firstMetrics = initialWindowMetrics ?? {
  frame: { x: 0, y: 0, ...windowSize },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};

const navigationRef = createNavigationContainerRef();
/** Delay between the first paint and the preloading of the sheet library. Most customers open no sheet that early. */
const SHEETS_DELAY_MS = 1500;

/**
 * Sends the first requests and reports the launch. Returns false until the requests for the onboarding config and Remote Config
 * have succeeded or failed, and `startAppInit` has ended. The onboarding config decides which screen is first, so no screen is
 * rendered before.
 */
function useStartApp(): boolean {
  const [isConfigured, setIsConfigured] = useState(false);
  useEffect(() => {
    const decision = decideFirstScreen();
    // Modules run when they are first used. `void RootNavigator` runs its module while the first requests are loading, so that the
    // first render doesn't have to wait for it. The timeout lets the app send these requests first.
    const isReported = new Promise<void>((resolve) => {
      setTimeout(() => {
        // Report the launch before any screen logs its own events.
        reportLaunch();
        void RootNavigator;
        resolve();
      });
    });
    void Promise.all([decision.then(startAppInit), isReported]).then(() => setIsConfigured(true));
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

/**
 * Returns the name of the current screen, or an empty string while the home tabs are being mounted. Until the configuration has
 * loaded, a skeleton replaces the tabs, which counts as the screen "HomeLoader".
 */
function getScreen(): string {
  const name = navigationRef.getCurrentRoute()?.name ?? '';
  if (name !== 'HomeTab') return name;
  return store.get(appDataReadAtom) ? '' : 'HomeLoader';
}

/** Returns whether the home tabs are already mounted. If they are mounted later, `onStateChange` is called and reports the screen. */
const hasTabs = (): boolean => Boolean(navigationRef.getRootState()?.routes.some(({ name, state }) => name === 'HomeTab' && state));

/** The app with its screens. Everything that the first screen doesn't need is rendered after the first paint. */
function Shell() {
  const lastScreen = useRef('');
  const [isPainted, setPainted] = useState(false);

  const onReady = () => {
    splash.hide();
    appStartMetrics.recordSplashHidden();
    lastScreen.current = getScreen();
    // Session recording starts paused. The server decides whether it is resumed.
    ClarityTracking.initialize({ screenName: lastScreen.current });
    reportFirstScreen(lastScreen.current, hasTabs());
    void afterFirstPaint().then(() => {
      setPainted(true);
      startServices();
      setTimeout(preloadSheets, SHEETS_DELAY_MS);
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
        {/* On Android, an open sheet hides this view from screen readers. Without a native view of its own, Android would first have to
            create one, and detach all screens for a moment. */}
        <View collapsable={false} style={styles.screens}>
          <RootNavigator />
        </View>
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
  const isConfigured = useStartApp();
  return <QueryClientProvider client={queryClient}>{isConfigured ? <Shell /> : <FirstProducts />}</QueryClientProvider>;
}

const styles = StyleSheet.create({ screens: { flex: 1 } });
