import { useImperativeHandle, useRef } from 'react';
import { Linking, StyleSheet } from 'react-native';
import type { WebView } from 'react-native-webview';

import { RecoveringWebView } from '../html-web-view/recovering-web-view';
import { toCallScript } from '../html-web-view/messages';
import { toAppLink } from './app-link';
import type { UrlWebViewProps } from './types';

const HIDE = `(function (id) {
  var element = document.getElementById(id);
  if (element) element.style.display = 'none';
})`;

/**
 * Returns true for web pages, which the web view shows. Opens all other links in other apps: payment pages use such links
 * to open payment apps. Doesn't check first whether such an app is installed, because Android hides this.
 */
function staysInView({ url }: { url: string }): boolean {
  if (/^(https?|about|blob|data):/i.test(url)) return true;
  Linking.openURL(toAppLink(url)).catch(() => undefined);
  return false;
}

export function UrlWebView({
  ref,
  url,
  referer,
  onNavigate,
  onProcessTerminated,
  onLoadEnd,
  renderLoading,
  hiddenElementId,
}: UrlWebViewProps) {
  const view = useRef<WebView>(null);
  useImperativeHandle(ref, () => ({ goBack: () => view.current?.goBack() }), []);

  return (
    <RecoveringWebView
      ref={view}
      source={{ uri: url, ...(referer && { headers: { Referer: referer } }) }}
      style={styles.page}
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={staysInView}
      // Otherwise Android opens links with `target="_blank"` in a new web view that is never shown.
      setSupportMultipleWindows={false}
      allowsInlineMediaPlayback
      // For iOS. Android always shares cookies.
      sharedCookiesEnabled
      allowsBackForwardNavigationGestures
      injectedJavaScript={hiddenElementId && toCallScript(HIDE, [hiddenElementId])}
      startInLoadingState={Boolean(renderLoading)}
      renderLoading={renderLoading}
      onNavigationStateChange={(navigation) => onNavigate?.({ url: navigation.url, canGoBack: navigation.canGoBack })}
      onLoadEnd={onLoadEnd}
      onProcessTerminated={onProcessTerminated}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
