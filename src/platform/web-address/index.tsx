import { useImperativeHandle, useRef } from 'react';
import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';

import { toCallScript } from '../web-page/messages';
import type { WebAddressProps } from './types';

const HIDE = `(function (id) {
  var element = document.getElementById(id);
  if (element) element.style.display = 'none';
})`;

export function WebAddress({ ref, url, referer, onMove, onLoadEnd, renderLoading, hiddenElementId }: WebAddressProps) {
  const view = useRef<WebView>(null);
  useImperativeHandle(ref, () => ({ goBack: () => view.current?.goBack() }), []);

  return (
    <WebView
      ref={view}
      source={{ uri: url, ...(referer && { headers: { Referer: referer } }) }}
      style={styles.page}
      allowsInlineMediaPlayback
      // Android shares them by itself.
      sharedCookiesEnabled
      allowsBackForwardNavigationGestures
      injectedJavaScript={hiddenElementId && toCallScript(HIDE, [hiddenElementId])}
      startInLoadingState={Boolean(renderLoading)}
      renderLoading={renderLoading}
      onNavigationStateChange={({ url: address, canGoBack }) => onMove?.({ url: address, canGoBack })}
      onLoadEnd={onLoadEnd}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
