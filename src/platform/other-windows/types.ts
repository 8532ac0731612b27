/** Other browser tabs and windows with the app. They share the same localStorage. */
export interface OtherWindows {
  /** Notifies the other windows that shared data has changed, such as the cart or the customer. */
  notify(): void;
  /** Calls the listener when another window has changed shared data. Returns a function that removes the listener. */
  onChange(listener: () => void): () => void;
}
