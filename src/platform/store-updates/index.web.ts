import type { StoreUpdates } from './types';

/** A browser always loads the newest release. */
export const storeUpdates: StoreUpdates = {
  isUpdateNeeded: async () => false,
  start: async () => undefined,
  onStatus: () => () => undefined,
  installDownloaded: () => undefined,
};
