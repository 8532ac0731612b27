import type { StoreUpdates } from './types';

/** The web build isn't installed from an app store. */
export const storeUpdates: StoreUpdates = {
  isUpdateNeeded: async () => false,
  start: async () => undefined,
  onStatus: () => () => undefined,
  installDownloaded: () => undefined,
};
