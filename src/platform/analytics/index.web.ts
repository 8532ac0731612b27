import { recordEvent } from '@/platform/event-log';

import type { ProductAnalytics } from './types';

export const productAnalytics: ProductAnalytics = {
  logEvent: async (name, parameters) => recordEvent('analytics', name, parameters),
  setUserId: async (id) => recordEvent('analytics', 'setUserId', id),
  setUserProperties: async (properties) => recordEvent('analytics', 'setUserProperties', properties),
};
