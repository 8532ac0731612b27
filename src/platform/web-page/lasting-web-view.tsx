import { useState, type Ref } from 'react';
import { WebView, type WebViewProps } from 'react-native-webview';

interface LastingWebViewProps extends WebViewProps {
  ref?: Ref<WebView>;
  /** Called when the system has ended the web view's process. Without it, a new web view is mounted. */
  onLost?: () => void;
}

/**
 * A web view that recovers when the system ends its process, which happens when memory is low. The old web view would stay
 * blank and unresponsive, so a new one replaces it.
 */
export function LastingWebView({ onLost, ...props }: LastingWebViewProps) {
  const [lost, setLost] = useState(0);
  const leave = onLost ?? (() => setLost(lost + 1));
  return <WebView key={lost} {...props} onRenderProcessGone={leave} onContentProcessDidTerminate={leave} />;
}
