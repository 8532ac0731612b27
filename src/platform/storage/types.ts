/** Texts that outlive the app, read and written at once. It throws when the phone refuses. */
export interface KeyValueStore {
  get(key: string): string | undefined;
  set(key: string, value: string): void;
  remove(key: string): void;
  clear(): void;
}
