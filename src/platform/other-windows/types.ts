/** The same app, open more than once with one store of data. */
export interface OtherWindows {
  /** Says that something has changed that all of them show. */
  tell(): void;
  /** Gives the function that ends it. */
  onNews(listener: () => void): () => void;
}
