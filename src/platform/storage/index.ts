import { AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY, getItem, setItem } from 'expo-secure-store';
import { createMMKV, deleteMMKV, existsMMKV, type MMKV } from 'react-native-mmkv';

import { randomHex } from '@/platform/random/hex';

import type { KeyValueStore } from './types';

const KEY_NAME = 'kelvaro.store-key';
/** Where versions before encryption kept the same texts. */
const CLEAR_STORE = 'mmkv.default';
const TAKEN_OVER = 'kelvaro.clear-store-taken-over';

// Background work reads the store before the shopper unlocks the phone again.
const options = { keychainAccessible: AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };

/** Only a missing key is made anew: one that cannot be read now may be readable at the next start. */
function readKey(): string {
  const known = getItem(KEY_NAME, options);
  if (known) return known;
  const made = randomHex(16);
  setItem(KEY_NAME, made, options);
  return made;
}

/**
 * Copies what an older version has left, and removes that store at the next start: one that was opened
 * in this run is still told when the app comes to the front. Runs again when the app ended in the middle.
 */
function takeOverClearStore(store: MMKV, encryptionKey: string): void {
  if (!existsMMKV(CLEAR_STORE)) return;
  if (getItem(TAKEN_OVER, options)) {
    deleteMMKV(CLEAR_STORE);
    return;
  }
  const clear = createMMKV({ id: CLEAR_STORE });
  for (const key of clear.getAllKeys()) {
    const value = clear.getString(key);
    if (value !== undefined) store.set(key, value);
  }
  setItem(TAKEN_OVER, 'yes', options);
  clear.encrypt(encryptionKey, 'AES-256');
}

function open(): KeyValueStore {
  const encryptionKey = readKey();
  const store = createMMKV({ id: 'kelvaro', encryptionKey, encryptionType: 'AES-256' });
  takeOverClearStore(store, encryptionKey);
  return {
    get: (key) => store.getString(key),
    set: (key, value) => store.set(key, value),
    remove: (key) => void store.remove(key),
    clear: () => store.clearAll(),
  };
}

/** A run without a readable key keeps its texts to itself: nothing is written to the phone in clear. */
function openInMemory(): KeyValueStore {
  const texts = new Map<string, string>();
  return {
    get: (key) => texts.get(key),
    set: (key, value) => void texts.set(key, value),
    remove: (key) => void texts.delete(key),
    clear: () => texts.clear(),
  };
}

function openEither(): KeyValueStore {
  try {
    return open();
  } catch {
    return openInMemory();
  }
}

export const keyValueStore = openEither();
