// The package's types declare more names than it exports at runtime.
import InAppUpdates, { IAUInstallStatus, IAUUpdateKind, type AndroidStatusEventListener } from 'sp-react-native-in-app-updates';

import type { StoreUpdates, UpdateStatus } from './types';

const inAppUpdates = new InAppUpdates(false);

const STATUSES: Partial<Record<IAUInstallStatus, UpdateStatus>> = {
  [IAUInstallStatus.DOWNLOADED]: 'downloaded',
  [IAUInstallStatus.CANCELED]: 'stopped',
  [IAUInstallStatus.FAILED]: 'stopped',
  [IAUInstallStatus.UNKNOWN]: 'stopped',
};

export const storeUpdates: StoreUpdates = {
  // The comparator only runs if the store has a newer build. It always returns 1, because the store names a build number,
  // which can't be compared with the app's version.
  isUpdateNeeded: async () => (await inAppUpdates.checkNeedsUpdate({ customVersionComparator: () => 1 })).shouldUpdate,
  start: async (kind) => {
    await inAppUpdates.startUpdate({
      updateType: kind === 'immediate' ? IAUUpdateKind.IMMEDIATE : IAUUpdateKind.FLEXIBLE,
    });
  },
  onStatus(listener) {
    const report: AndroidStatusEventListener = ({ status }) => listener(STATUSES[status] ?? 'running');
    inAppUpdates.addStatusUpdateListener(report);
    return () => inAppUpdates.removeStatusUpdateListener(report);
  },
  installDownloaded: () => inAppUpdates.installUpdate(),
};
