import { recordEvent } from '@/platform/event-log';

import type { Attribution } from './types';

export const attribution: Attribution = {
  start: ({ environment }) => recordEvent('attribution', 'start', environment),
  addGlobalCallbackParameter: (key, value) =>
    recordEvent('attribution', 'addGlobalCallbackParameter', { [key]: value }),
  // The token is all that some events are known by.
  trackEvent: (event) => recordEvent('attribution', event.callbackParameters.event_type ?? event.token, event),

  getGoogleAdvertisingId: async () => null,
  getIdfa: async () => null,
  getTrackingStatus: async () => 0,
  requestTracking: async () => 0,
};
