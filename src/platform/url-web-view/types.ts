import type { ReactElement, Ref } from 'react';

export interface UrlWebViewHandle {
  /** Goes back one step in the web page's own history. */
  goBack(): void;
}

export interface WebViewNavigation {
  /** On the web, this is empty for pages of other websites, because browsers hide their URLs. */
  url: string;
  canGoBack: boolean;
}

/** Shows a web page. On the company's own pages, the sign-in cookies identify the customer. */
export interface UrlWebViewProps {
  ref?: Ref<UrlWebViewHandle>;
  url: string;
  /** Value of the Referer header, which some video players require. Only needed on native: browsers send their own. */
  referer?: string;
  /** Called for each web page that the web view opens, including the first. Native web views call it several times per page. */
  onNavigate?: (navigation: WebViewNavigation) => void;
  /** Called when the system has ended the web view's process. Never called on the web. Without this prop, `url` is loaded again. */
  onProcessTerminated?: () => void;
  onLoadEnd?: () => void;
  renderLoading?: () => ReactElement;
  /** ID of an element to hide in the company's own web pages, because the app has its own version of it. */
  hiddenElementId?: string;
}
