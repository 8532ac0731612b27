import { useState, type Ref } from 'react';
import { WebView, type WebViewProps } from 'react-native-webview';

interface RecoveringWebViewProps extends WebViewProps {
  ref?: Ref<WebView>;
  /** Called when the system has ended the web view's process. Without this prop, a new web view is mounted. */
  onProcessTerminated?: () => void;
}

/**
 * A web view that recovers when the system ends its process, for example because memory is low. The old web view would stay
 * blank and unresponsive, so a new one replaces it.
 */
export function RecoveringWebView({ onProcessTerminated, ...props }: RecoveringWebViewProps) {
  const [restarts, setRestarts] = useState(0);
  const handleTermination = onProcessTerminated ?? (() => setRestarts(restarts + 1));
  return <WebView key={restarts} {...props} onRenderProcessGone={handleTermination} onContentProcessDidTerminate={handleTermination} />;
}
