import { useFocusEffect, useNavigation, usePreventRemove, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { NavigationTransparentButton } from '@/components/navigation-transparent-button';
import { PageSpinner } from '@/components/page-spinner';
import { usePaymentOutcome } from '@/components/payments/use-payments';
import { PaymentGateways } from '@/core/constants';
import type { RouteParams } from '@/core/routes';
import { CustomIconNames, colors } from '@/design-system';
import { useWebPageInset } from '@/design-system/keyboard-height';
import { getPaymentReturn } from '@/features/payments/payment-return';
import { UrlWebView } from '@/platform/url-web-view';
import type { UrlWebViewHandle, WebViewNavigation } from '@/platform/url-web-view/types';
import { blockLinks } from '@/state/payment-lock';

const pg = PaymentGateways.CC_AVENUE;

/** Shows the web pages of the CCAvenue payment gateway, until the URL of a page contains the payment result. */
export function CcAvenueScreen() {
  const navigation = useNavigation();
  const { initialUrl, sid } = useRoute<RouteProp<RouteParams, 'CcAvenueScreen'>>().params;
  const { top: paddingTop } = useSafeAreaInsets();
  const paddingBottom = useWebPageInset();
  const { onPaymentSuccess, onPaymentError } = usePaymentOutcome();
  const page = useRef<UrlWebViewHandle>(null);
  const isOver = useRef(false);
  const [result, setResult] = useState<{ report: () => void }>();
  const [canGoBack, setCanGoBack] = useState(false);
  const [mustStay] = useState(() => navigation.getState()?.routes.at(-2)?.name === 'Review');
  useFocusEffect(blockLinks);
  usePreventRemove(!result && (canGoBack || mustStay), () => {
    if (canGoBack) page.current?.goBack();
  });

  /** Stores the payment result. Later calls are ignored, because the gateway may load more pages after the result. */
  function finish(report: () => void): void {
    if (isOver.current) return;
    isOver.current = true;
    setResult({ report });
  }
  // Report the result only after the next render, when `usePreventRemove` no longer blocks leaving this screen.
  useEffect(() => result?.report(), [result]);

  function handleNavigation(event: WebViewNavigation): void {
    if (isOver.current) return;
    const outcome = getPaymentReturn(event.url, sid);
    if (!outcome) setCanGoBack(event.canGoBack);
    else if (outcome.isPaid) finish(() => onPaymentSuccess({ orderId: outcome.orderId }));
    else finish(() => onPaymentError({ sid: outcome.sid, pg }));
  }

  function goBack(): void {
    if (canGoBack) page.current?.goBack();
    else finish(() => onPaymentError({ sid }));
  }

  return (
    <View style={[styles.screen, { paddingTop, paddingBottom }]}>
      <NavigationTransparentButton iconName={CustomIconNames.ARROW_LEFT} onPress={goBack} testID="goBack" />
      <View style={styles.page}>
        <UrlWebView
          ref={page}
          url={initialUrl}
          onNavigate={handleNavigation}
          // If the system has ended the web view process, don't reload the page: that could charge the customer twice.
          onProcessTerminated={() => finish(() => onPaymentError({ sid, pg }))}
          renderLoading={() => <PageSpinner />}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: colors.neutral.white },
  page: { flex: 1 },
});
