/*
 * Records attribution calls in the event log on the web, where the advertising IDs resolve to null
 * and the tracking status to 0, not determined.
 */
import { createEventRecorder } from '@/platform/event-log';

import type { Attribution } from './types';

const record = createEventRecorder('attribution');

export const attribution: Attribution = {
  // Leaves the app token and the callbacks out of the record.
  start: ({ environment }) => record('start', environment),
  addGlobalCallbackParameter: (key, value) => record('addGlobalCallbackParameter', { [key]: value }),
  // Some events have no event_type, only a token.
  trackEvent: (event) => record(event.callbackParameters.event_type ?? event.token, event),

  getGoogleAdvertisingId: async () => null,
  getIdfa: async () => null,
  getTrackingStatus: async () => 0,
  requestTracking: async () => 0,
};
