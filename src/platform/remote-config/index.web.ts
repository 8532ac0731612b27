import { keyValueStore } from '../storage';

import type { RemoteConfigSource } from './types';

const STORED = 'remote_config';

/** Returns the values that an earlier launch fetched. The native SDK stores them itself, but the web build has to do it here. */
function readStored(): Record<string, string> {
  try {
    return { ...JSON.parse(keyValueStore.get(STORED) ?? '{}') };
  } catch {
    return {};
  }
}

let defaults: Record<string, string> = {};
let fetched = readStored();
let active: Record<string, string> = {};

export const remoteConfig: RemoteConfigSource = {
  setDefaults(values) {
    defaults = values;
  },
  async fetch(url) {
    const response = await fetch(url);
    if (!response.ok) throw new Error(`The request for the remote config failed with status ${response.status}`);
    fetched = Object.fromEntries(Object.entries(await response.json()).map(([key, value]) => [key, String(value)]));
    try {
      keyValueStore.set(STORED, JSON.stringify(fetched));
    } catch {
      // The storage is full. The next launch starts with the values that were stored before, or with the defaults.
    }
  },
  async activate() {
    active = fetched;
  },
  getText: (key) => active[key] ?? defaults[key] ?? '',
};
