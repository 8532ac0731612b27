import InAppUpdates, {
  AndroidInstallStatus,
  AndroidUpdateType,
  type AndroidStatusEventListener,
} from 'sp-react-native-in-app-updates';

import type { StoreUpdates, UpdateStatus } from './types';

const inAppUpdates = new InAppUpdates(false);

const STATUSES: Partial<Record<AndroidInstallStatus, UpdateStatus>> = {
  [AndroidInstallStatus.DOWNLOADED]: 'downloaded',
  [AndroidInstallStatus.CANCELED]: 'stopped',
  [AndroidInstallStatus.FAILED]: 'stopped',
  [AndroidInstallStatus.UNKNOWN]: 'stopped',
};

export const storeUpdates: StoreUpdates = {
  // Asked only when the store has a newer build, whose number says nothing beside our version.
  isUpdateNeeded: async () => (await inAppUpdates.checkNeedsUpdate({ customVersionComparator: () => 1 })).shouldUpdate,
  start: async (kind) => {
    await inAppUpdates.startUpdate({
      updateType: kind === 'immediate' ? AndroidUpdateType.IMMEDIATE : AndroidUpdateType.FLEXIBLE,
    });
  },
  onStatus(listener) {
    const report: AndroidStatusEventListener = ({ status }) => listener(STATUSES[status] ?? 'running');
    inAppUpdates.addStatusUpdateListener(report);
    return () => inAppUpdates.removeStatusUpdateListener(report);
  },
  installDownloaded: () => inAppUpdates.installUpdate(),
};
