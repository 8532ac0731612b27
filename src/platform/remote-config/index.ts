import { activate, fetchConfig, getRemoteConfig, getString } from '@react-native-firebase/remote-config';

import type { RemoteConfigSource } from './types';

export const remoteConfig: RemoteConfigSource = {
  setDefaults(defaults) {
    getRemoteConfig().defaultConfig = defaults;
  },
  fetch: () => fetchConfig(getRemoteConfig()),
  async activate() {
    await activate(getRemoteConfig());
  },
  getText: (key) => getString(getRemoteConfig(), key),
};
