import type { ReactElement, Ref } from 'react';

export interface WebAddressHandle {
  /** One step back in the page's own history. */
  goBack(): void;
}

export interface WebAddressMove {
  url: string;
  canGoBack: boolean;
}

/** Shows a page of the web; the shop knows the shopper there by the login's cookies. */
export interface WebAddressProps {
  ref?: Ref<WebAddressHandle>;
  url: string;
  /** Whence the page is told to have been called, for players of videos; a browser says it by itself. */
  referer?: string;
  /** Told of every address that the page moves to. */
  onMove?: (move: WebAddressMove) => void;
  /** Told when the phone has ended the page, which otherwise begins anew. */
  onLost?: () => void;
  onLoadEnd?: () => void;
  renderLoading?: () => ReactElement;
  /** An element that each page has for itself, and that the app has in its own way. */
  hiddenElementId?: string;
}
