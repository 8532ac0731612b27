/*
 * Records analytics calls in the event log on the web, and reports events whose names break the
 * naming rules.
 */
import { recordEvent, reportDroppedEvent } from '@/platform/event-log';

import { toFirebaseName } from './event-name';
import type { ProductAnalytics } from './types';

/**
 * One letter plus up to 39 more characters gives the limit of 40. The reserved prefixes are
 * refused in upper case too.
 */
const VALID_NAME = /^(?!firebase_|google_|ga_)[a-z]\w{0,39}$/i;

export const productAnalytics: ProductAnalytics = {
  async logEvent(givenName, parameters) {
    const name = toFirebaseName(givenName);
    if (VALID_NAME.test(name)) recordEvent('analytics', name, parameters);
    else reportDroppedEvent('analytics', name, 'a name has at most 40 characters: letters, digits and underscores');
  },
  setUserId: async (id) => recordEvent('analytics', 'setUserId', id),
  setUserProperties: async (properties) => recordEvent('analytics', 'setUserProperties', properties),
};
