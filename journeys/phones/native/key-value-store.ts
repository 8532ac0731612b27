/*
 * Opens key-value stores over maps that the caller owns. The returned functions close over the map
 * in `stores`, so opening an ID twice gives two objects that share their data, and the contents
 * outlive both objects.
 */
import { createRequire } from 'node:module';

/** All key-value stores of a device, by ID. */
type Stores = Map<string, Map<string, string>>;

const require = createRequire(import.meta.url);
const { version } = require('nitro-core/package.json') as { version: string };

function open(stores: Stores, id: string) {
  const store = stores.get(id) ?? new Map<string, string>();
  stores.set(id, store);
  return {
    id,
    // `void` hides the map that `Map.set` returns, so callers get undefined. `remove` does pass on
    // its result: whether the key existed.
    set: (key: string, value: string) => void store.set(key, value),
    getString: (key: string) => store.get(key),
    getAllKeys: () => [...store.keys()],
    remove: (key: string) => store.delete(key),
    clearAll: () => store.clear(),
    encrypt: () => undefined,
  };
}

/** Replaces the native objects that MMKV provides through Nitro. MMKV has no native module. */
export const makeNativeObjects = (stores: Stores) => ({
  version,
  createHybridObject: (name: string) =>
    name === 'MMKVFactory'
      ? {
          initializeMMKV: () => undefined,
          createMMKV: ({ id }: { id: string }) => open(stores, id),
          existsMMKV: (id: string) => stores.has(id),
          deleteMMKV: (id: string) => stores.delete(id),
        }
      : { getBaseDirectory: () => '/data', getAppGroupDirectory: () => undefined },
});
