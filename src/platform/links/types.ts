export interface Links {
  /**
   * Returns the link that launched the app, or an empty string if the customer opened the app directly.
   * On the web, returns the URL that the page was loaded with.
   */
  getLaunchLink(): Promise<string>;
  /** Opens a link to a screen of the app, as if it came from outside. */
  open(link: string): Promise<void>;
  /**
   * Calls the listener for each link that arrives while the app runs, and returns a function that removes the listener.
   * On the web, the listener is never called, because a link loads the page again.
   */
  onLink(listener: (link: string) => void): () => void;
  /** Opens a web page, phone call or message in another app. On native, rejects if no app can open the link. */
  openExternally(link: string): Promise<void>;
}
