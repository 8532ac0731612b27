import { AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY, getItem, setItem } from 'expo-secure-store';
import { createMMKV, deleteMMKV, existsMMKV, type MMKV } from 'react-native-mmkv';

import { randomBytes } from '@/platform/random';

import type { KeyValueStore } from './types';

const KEY_NAME = 'kelvaro.store-key';
/** Where versions before encryption kept the same texts. */
const CLEAR_STORE = 'mmkv.default';

// Background work reads the store before the shopper unlocks the phone again.
const options = { keychainAccessible: AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };

/** Only a missing key is made anew: one that cannot be read now may be readable at the next start. */
function readKey(): string {
  const known = getItem(KEY_NAME, options);
  if (known) return known;
  const made = Array.from(randomBytes(16), (byte) => byte.toString(16).padStart(2, '0')).join('');
  setItem(KEY_NAME, made, options);
  return made;
}

/** Runs again as a whole when the app ended in the middle of it. */
function takeOverClearStore(store: MMKV): void {
  if (!existsMMKV(CLEAR_STORE)) return;
  const clear = createMMKV({ id: CLEAR_STORE });
  for (const key of clear.getAllKeys()) {
    const value = clear.getString(key);
    if (value !== undefined) store.set(key, value);
  }
  deleteMMKV(CLEAR_STORE);
}

function open(): MMKV | null {
  try {
    const store = createMMKV({ id: 'kelvaro', encryptionKey: readKey(), encryptionType: 'AES-256' });
    takeOverClearStore(store);
    return store;
  } catch {
    return null;
  }
}

const store = open();

function opened(): MMKV {
  if (!store) throw new Error('The store cannot be opened in this run');
  return store;
}

export const keyValueStore: KeyValueStore = {
  get: (key) => opened().getString(key),
  set: (key, value) => opened().set(key, value),
  remove: (key) => void opened().remove(key),
  clear: () => opened().clearAll(),
};
