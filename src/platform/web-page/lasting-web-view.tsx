import { useState, type Ref } from 'react';
import { WebView, type WebViewProps } from 'react-native-webview';

interface LastingWebViewProps extends WebViewProps {
  ref?: Ref<WebView>;
  /** Told in place of a new view. */
  onLost?: () => void;
}

/** A phone short of memory ends what is behind a page. Its view stays empty and answers nobody: a new one takes its place. */
export function LastingWebView({ onLost, ...props }: LastingWebViewProps) {
  const [lost, setLost] = useState(0);
  const leave = onLost ?? (() => setLost(lost + 1));
  return <WebView key={lost} {...props} onRenderProcessGone={leave} onContentProcessDidTerminate={leave} />;
}
