import { useImperativeHandle, useRef } from 'react';
import { Linking, StyleSheet } from 'react-native';
import type { WebView } from 'react-native-webview';

import { RecoveringWebView } from './recovering-web-view';
import { readPageMessage, toCallScript } from './messages';
import type { HtmlWebViewProps } from './types';

const BUNDLED_PAGE = 'about:blank';

/** Returns true for the bundled page, the only page that the web view may show. Opens links in the device's browser. */
function staysInView({ url }: { url: string }): boolean {
  if (/^https?:\/\//i.test(url)) Linking.openURL(url).catch(() => undefined);
  return url === BUNDLED_PAGE;
}

export function HtmlWebView({ ref, html, onMessage, prefersCache, renderLoading, ...loading }: HtmlWebViewProps) {
  const view = useRef<WebView>(null);
  useImperativeHandle(ref, () => ({ call: (name, ...values) => view.current?.injectJavaScript(toCallScript(name, values)) }), []);

  return (
    <RecoveringWebView
      ref={view}
      source={{ html }}
      style={StyleSheet.absoluteFill}
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={staysInView}
      setSupportMultipleWindows={false}
      onMessage={({ nativeEvent }) => {
        const message = readPageMessage(nativeEvent.data);
        if (message) onMessage(message);
      }}
      startInLoadingState
      renderLoading={renderLoading}
      nestedScrollEnabled
      cacheMode={prefersCache ? 'LOAD_CACHE_ELSE_NETWORK' : 'LOAD_DEFAULT'}
      {...loading}
    />
  );
}
