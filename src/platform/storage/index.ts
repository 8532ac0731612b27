import { AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY, getItem, setItem } from 'expo-secure-store';
import { createMMKV, deleteMMKV, existsMMKV, type MMKV } from 'react-native-mmkv';

import { randomHex } from '@/platform/random/hex';

import type { KeyValueStore } from './types';

const KEY_NAME = 'kelvaro.store-key';
/** The unencrypted store of older app versions. */
const UNENCRYPTED_STORE = 'mmkv.default';
const MIGRATED = 'kelvaro.clear-store-taken-over';

// A push notification can start the app in the background while the device is locked. The encryption key must be readable then.
const options = { keychainAccessible: AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };

/**
 * Returns the encryption key, or creates one if there is none. If the key is temporarily unreadable, `getItem` throws, so that
 * the key isn't replaced.
 */
function getOrCreateKey(): string {
  const storedKey = getItem(KEY_NAME, options);
  if (storedKey) return storedKey;
  const newKey = randomHex(16);
  setItem(KEY_NAME, newKey, options);
  return newKey;
}

/**
 * Copies the data of the older, unencrypted store, then encrypts that store. The next launch deletes it, because deleting a
 * store that is already open isn't safe.
 * If the app is closed before all data is copied, the next launch copies the data again.
 */
function migrateUnencryptedStore(store: MMKV, encryptionKey: string): void {
  if (!existsMMKV(UNENCRYPTED_STORE)) return;
  if (getItem(MIGRATED, options)) {
    deleteMMKV(UNENCRYPTED_STORE);
    return;
  }
  const oldStore = createMMKV({ id: UNENCRYPTED_STORE });
  for (const key of oldStore.getAllKeys()) {
    const value = oldStore.getString(key);
    if (value !== undefined) store.set(key, value);
  }
  setItem(MIGRATED, 'yes', options);
  oldStore.encrypt(encryptionKey, 'AES-256');
}

function open(): KeyValueStore {
  const encryptionKey = getOrCreateKey();
  const store = createMMKV({ id: 'kelvaro', encryptionKey, encryptionType: 'AES-256' });
  migrateUnencryptedStore(store, encryptionKey);
  return {
    get: (key) => store.getString(key),
    set: (key, value) => store.set(key, value),
    remove: (key) => void store.remove(key),
    clear: () => store.clearAll(),
  };
}

/** Keeps the data in memory if the encrypted store can't be opened, so that nothing is stored unencrypted. */
function openInMemory(): KeyValueStore {
  const values = new Map<string, string>();
  return {
    get: (key) => values.get(key),
    set: (key, value) => void values.set(key, value),
    remove: (key) => void values.delete(key),
    clear: () => values.clear(),
  };
}

function openWithFallback(): KeyValueStore {
  try {
    return open();
  } catch {
    return openInMemory();
  }
}

export const keyValueStore = openWithFallback();
