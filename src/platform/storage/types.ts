/** Persistent, synchronous storage for strings. Throws if the device can't read or write. */
export interface KeyValueStore {
  get(key: string): string | undefined;
  set(key: string, value: string): void;
  remove(key: string): void;
  clear(): void;
}
