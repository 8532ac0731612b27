/*
 * Sends product analytics to Firebase in the native app, after shortening event names of more than
 * 40 characters, which Firebase would reject.
 */
import { getAnalytics, logEvent, setUserId, setUserProperties } from '@react-native-firebase/analytics';

import { toFirebaseName } from './event-name';
import type { ProductAnalytics } from './types';

export const productAnalytics: ProductAnalytics = {
  logEvent: async (name, parameters) => logEvent(getAnalytics(), toFirebaseName(name), parameters),
  setUserId: async (id) => setUserId(getAnalytics(), id),
  setUserProperties: async (properties) => setUserProperties(getAnalytics(), properties),
};
