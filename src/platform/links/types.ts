/** Links that lead into the app. The system hands an opened one to the navigation. */
export interface Links {
  /** The link that started the app; empty when it was opened by hand. */
  getLaunchLink(): Promise<string>;
  /** Does nothing with a link that nothing can open. */
  open(link: string): Promise<void>;
}
