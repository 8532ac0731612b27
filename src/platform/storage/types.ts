/** Persistent, synchronous storage for strings. Calls can throw, for example if the storage is full. */
export interface KeyValueStore {
  get(key: string): string | undefined;
  set(key: string, value: string): void;
  remove(key: string): void;
  clear(): void;
}
