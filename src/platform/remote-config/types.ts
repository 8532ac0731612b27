export interface RemoteConfigSource {
  /** Texts in force until a fetched value replaces them. */
  setDefaults(defaults: Record<string, string>): void;
  /** `address` serves the browser build, which has no service of its own to ask. */
  fetch(address: string): Promise<void>;
  /** Puts what was fetched last into force. */
  activate(): Promise<void>;
  /** The fetched text, else the default, else the empty text. */
  getText(key: string): string;
}
