import { useNavigation, usePreventRemove, useRoute, type RouteProp } from '@react-navigation/native';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { NavigationTransparentButton } from '@/components/navigation-transparent-button';
import { PageSpinner } from '@/components/page-spinner';
import type { RouteParams } from '@/core/routes';
import { CustomIconNames, colors } from '@/design-system';
import { useWebPageInset } from '@/design-system/keyboard-height';
import { UrlWebView } from '@/platform/url-web-view';
import type { UrlWebViewHandle } from '@/platform/url-web-view/types';

/** ID of the back button on the company's own web pages. It is hidden, because this screen has its own back button. */
const BACK_BUTTON_OF_PAGE = 'backBtn';

/** Shows a web page. Back navigation first returns to the previous web pages, then to the previous screen. */
export function WebViewScreen() {
  const navigation = useNavigation();
  const { params } = useRoute<RouteProp<RouteParams, 'WebViewScreen'>>();
  const { top } = useSafeAreaInsets();
  const bottom = useWebPageInset();
  const page = useRef<UrlWebViewHandle>(null);
  const [canGoBack, setCanGoBack] = useState(false);
  usePreventRemove(canGoBack, () => page.current?.goBack());

  return (
    <View style={[styles.screen, { paddingTop: top, paddingBottom: bottom }]}>
      <NavigationTransparentButton iconName={CustomIconNames.ARROW_LEFT} onPress={navigation.goBack} testID="goBack" />
      <View style={styles.page}>
        <UrlWebView
          ref={page}
          url={params.url}
          hiddenElementId={BACK_BUTTON_OF_PAGE}
          onNavigate={(move) => setCanGoBack(move.canGoBack)}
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
