import type { OverTheAirUpdates } from './types';

/** A browser always loads the newest scripts. */
export const overTheAirUpdates: OverTheAirUpdates = {
  check: async () => null,
  download: async () => undefined,
  restart: async () => window.location.reload(),
};
