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

/**
 * Opens all links except web pages in other apps: payment pages use them to start payment apps. Doesn't check first
 * whether the app is installed, because Android hides that.
 */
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
      // Otherwise Android opens links to a new window in one that is never shown.
      setSupportMultipleWindows={false}
      allowsInlineMediaPlayback
      // For iOS. Android always shares cookies.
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
