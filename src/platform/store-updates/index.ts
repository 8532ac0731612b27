// Import enums only by their `IAU…` names. The package's types also declare other names, which are undefined at runtime.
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
  // On Android, the package calls the comparator only if the Play Store has a newer build. The comparator always returns 1,
  // because it gets a build number, which can't be compared with the app's version.
  isUpdateNeeded: async () => (await inAppUpdates.checkNeedsUpdate({ customVersionComparator: () => 1 })).shouldUpdate,
  start: async (kind) => {
    await inAppUpdates.startUpdate({
      updateType: kind === 'immediate' ? IAUUpdateKind.IMMEDIATE : IAUUpdateKind.FLEXIBLE,
    });
  },
  onStatus(listener) {
    const handleUpdate: AndroidStatusEventListener = ({ status }) => listener(STATUSES[status] ?? 'running');
    inAppUpdates.addStatusUpdateListener(handleUpdate);
    return () => inAppUpdates.removeStatusUpdateListener(handleUpdate);
  },
  installDownloaded: () => inAppUpdates.installUpdate(),
};
