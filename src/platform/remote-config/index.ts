import { fetchAndActivate, getRemoteConfig, getString } from '@react-native-firebase/remote-config';

import type { RemoteConfigSource } from './types';

export const remoteConfig: RemoteConfigSource = {
  setDefaults(defaults) {
    getRemoteConfig().defaultConfig = defaults;
  },
  async fetchAndActivate() {
    await fetchAndActivate(getRemoteConfig());
  },
  getText: (key) => getString(getRemoteConfig(), key),
};
