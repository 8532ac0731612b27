import type { ReactElement, Ref } from 'react';

/** A message from the page to the app. */
export type PageMessage = Record<string, unknown>;

export interface HtmlWebViewHandle {
  /**
   * Calls a function of the page, such as `map.setMinZoom`. The values are passed as JSON, so that no text from outside can
   * inject code.
   */
  call(functionName: string, ...values: unknown[]): void;
}

export interface HtmlWebViewProps {
  ref?: Ref<HtmlWebViewHandle>;
  /** HTML of the page, which is bundled with the app. The page sends messages through `window.ReactNativeWebView`. */
  html: string;
  onMessage: (message: PageMessage) => void;
  renderLoading?: () => ReactElement;
  onError?: () => void;
  onLoadStart?: () => void;
  onLoadEnd?: () => void;
  /** Loads the page's resources from the cache, however old, before trying the network. Android only. */
  prefersCache?: boolean;
}
