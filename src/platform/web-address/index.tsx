import { useImperativeHandle, useRef } from 'react';
import { Linking, StyleSheet } from 'react-native';
import type { WebView } from 'react-native-webview';

import { LastingWebView } from '../web-page/lasting-web-view';
import { toCallScript } from '../web-page/messages';
import { toAppAddress } from './app-address';
import type { WebAddressProps } from './types';

const HIDE = `(function (id) {
  var element = document.getElementById(id);
  if (element) element.style.display = 'none';
})`;

/** Pages that take payments call the phone's payment apps by addresses of their own. Nobody asks whether one is there: Android hides them. */
function staysInView({ url }: { url: string }): boolean {
  if (/^(https?|about|blob|data):/i.test(url)) return true;
  Linking.openURL(toAppAddress(url)).catch(() => undefined);
  return false;
}

export function WebAddress({ ref, url, referer, onMove, onLost, onLoadEnd, renderLoading, hiddenElementId }: WebAddressProps) {
  const view = useRef<WebView>(null);
  useImperativeHandle(ref, () => ({ goBack: () => view.current?.goBack() }), []);

  return (
    <LastingWebView
      ref={view}
      source={{ uri: url, ...(referer && { headers: { Referer: referer } }) }}
      style={styles.page}
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={staysInView}
      // Android would open a link's new window where nobody sees it.
      setSupportMultipleWindows={false}
      allowsInlineMediaPlayback
      // Android shares them by itself.
      sharedCookiesEnabled
      allowsBackForwardNavigationGestures
      injectedJavaScript={hiddenElementId && toCallScript(HIDE, [hiddenElementId])}
      startInLoadingState={Boolean(renderLoading)}
      renderLoading={renderLoading}
      onNavigationStateChange={({ url: address, canGoBack }) => onMove?.({ url: address, canGoBack })}
      onLoadEnd={onLoadEnd}
      onLost={onLost}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
