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
    const storedId = localStorage.getItem(ID_KEY);
    if (storedId) return storedId;
    const newId = randomHex(8);
    localStorage.setItem(ID_KEY, newId);
    return newId;
  },
  isLocationServiceOn: async () => 'geolocation' in navigator,
};
