import { Platform } from 'react-native';
import * as DeviceInfo from 'react-native-device-info';

import type { Device } from './types';

export const device: Device = {
  operatingSystem: Platform.OS === 'ios' ? 'ios' : 'android',
  appVersion: DeviceInfo.getVersion(),
  buildNumber: DeviceInfo.getBuildNumber(),
  packageName: DeviceInfo.getBundleId(),
  uniqueId: () => DeviceInfo.getUniqueIdSync(),
  isLocationServiceOn: () => DeviceInfo.isLocationEnabled(),
};
