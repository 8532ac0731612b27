import type { RemoteConfigSource } from './types';

let defaults: Record<string, string> = {};
let fetched: Record<string, string> = {};
let active: Record<string, string> = {};

export const remoteConfig: RemoteConfigSource = {
  setDefaults(values) {
    defaults = values;
  },
  async fetch(address) {
    const answer = await fetch(address);
    if (!answer.ok) throw new Error(`Remote configuration answered ${answer.status}`);
    fetched = Object.fromEntries(Object.entries(await answer.json()).map(([key, value]) => [key, String(value)]));
  },
  async activate() {
    active = fetched;
  },
  getText: (key) => active[key] ?? defaults[key] ?? '',
};
