import type { ReactElement, Ref } from 'react';

/** What a page tells the app. */
export type PageMessage = Record<string, unknown>;

export interface WebPageHandle {
  /**
   * Calls a function of the page, such as `map.setMinZoom`. What goes along travels as JSON, so no
   * text from outside ever becomes part of a script.
   */
  call(functionName: string, ...values: unknown[]): void;
}

export interface WebPageProps {
  ref?: Ref<WebPageHandle>;
  /** The whole page, as it ships with the app. It talks through `window.ReactNativeWebView`. */
  html: string;
  onMessage: (message: PageMessage) => void;
  renderLoading?: () => ReactElement;
  onError?: () => void;
  onLoadStart?: () => void;
  onLoadEnd?: () => void;
  /** Takes what the page loads from the cache, however old, before it asks the network. */
  prefersCache?: boolean;
}
