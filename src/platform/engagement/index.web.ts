import { createEventRecorder } from '@/platform/event-log';

import type { Engagement } from './types';

const record = createEventRecorder('engagement');

export const engagement: Engagement = {
  start: (appId) => record('start', appId),
  reportInstall: () => record('reportInstall'),

  setUserId: (id) => record('setUserId', id),
  setUserName: (name) => record('setUserName', name),
  setFirstName: (name) => record('setFirstName', name),
  setLastName: (name) => record('setLastName', name),
  setEmail: (email) => record('setEmail', email),
  setMobile: (mobile) => record('setMobile', mobile),
  setUserAttribute: (name, value) => record('setUserAttribute', { [name]: value }),
  logout: () => record('logout'),

  trackEvent: record,

  requestPushPermission: () => record('requestPushPermission'),
  registerForPush: () => record('registerForPush'),
  showInAppMessages: () => record('showInAppMessages'),

  // The web build receives no push notifications or in-app messages, so these listeners are never called.
  onPushToken: () => {},
  onPushClick: () => {},
  onInAppClick: () => {},
};
