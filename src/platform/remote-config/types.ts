export interface RemoteConfigSource {
  /** Sets the default values, which apply to all keys without an activated value. */
  setDefaults(defaults: Record<string, string>): void;
  /** Fetches new values. Only the web build needs `url`; the native SDK knows its own server. */
  fetch(url: string): Promise<void>;
  /** Applies the values that were fetched last. */
  activate(): Promise<void>;
  /** Returns the value that was last activated, else the default, else an empty string. */
  getText(key: string): string;
}
