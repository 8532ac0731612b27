export interface Links {
  /** The link that started the app; empty when it was opened by hand. */
  getLaunchLink(): Promise<string>;
  /** A link into the app, which the system hands to the navigation. */
  open(link: string): Promise<void>;
  /** Hears of each link that comes while the app runs; a browser opens its addresses anew. */
  onLink(listener: (link: string) => void): () => void;
  /** A page, a call or a message of another app; fails where nothing opens it. */
  openOutside(link: string): Promise<void>;
}
