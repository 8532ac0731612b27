export interface RemoteConfigSource {
  /** Sets the default values, which apply to all keys without an activated value. */
  setDefaults(defaults: Record<string, string>): void;
  /** Fetches new values, in native apps at most every 12 hours. Only the web build needs `url`. */
  fetch(url: string): Promise<void>;
  /** Applies the values that were fetched last. */
  activate(): Promise<void>;
  /** Returns the activated value, else the default, else an empty string. */
  getText(key: string): string;
}
