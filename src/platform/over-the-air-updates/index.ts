import { addUpdatesStateChangeListener, checkForUpdateAsync, fetchUpdateAsync, reloadAsync } from 'expo-updates';

import type { OverTheAirUpdates } from './types';

export const overTheAirUpdates: OverTheAirUpdates = {
  async check() {
    const result = await checkForUpdateAsync();
    if (!result.isAvailable) return null;
    const { extra } = result.manifest as { extra?: { mandatory?: unknown; description?: unknown } };
    return { isMandatory: Boolean(extra?.mandatory), description: String(extra?.description ?? '') };
  },

  async download(onProgress) {
    const subscription = addUpdatesStateChangeListener(({ context }) => onProgress?.(context.downloadProgress));
    try {
      await fetchUpdateAsync();
    } finally {
      subscription.remove();
    }
  },

  // A native app contains all of its code, so it needs no scripts from the server.
  isOutdated: async () => false,

  restart: () => reloadAsync(),
};
