import { appManifest } from '@/platform/app-manifest';
import { randomHex } from '@/platform/random/hex';

import type { Device } from './types';

const ID_KEY = 'kelvaro.device-id';

export const device: Device = {
  operatingSystem: 'android',
  appVersion: appManifest.version ?? '0.0.0',
  buildNumber: '1',
  packageName: 'com.kelvaro.app',
  uniqueId() {
    const known = localStorage.getItem(ID_KEY);
    if (known) return known;
    const made = randomHex(8);
    localStorage.setItem(ID_KEY, made);
    return made;
  },
  isLocationServiceOn: async () => 'geolocation' in navigator,
};
