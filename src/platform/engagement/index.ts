import ReactMoE, { MoEAppStatus, MoEInitConfig, MoEProperties, MoEPushConfig } from 'react-native-moengage';

import type { Engagement, InAppClick, PushClick, PushToken } from './types';

/**
 * Makes the Android SDK report taps on notifications while the app is in the foreground, too. Otherwise the SDK
 * handles these taps itself, and can't open links to the app's screens.
 */
const REPORT_FOREGROUND_CLICKS = new MoEPushConfig(true);

export const engagement: Engagement = {
  start: (appId) => ReactMoE.initialize(appId, new MoEInitConfig(REPORT_FOREGROUND_CLICKS)),
  reportInstall: () => ReactMoE.setAppStatus(MoEAppStatus.Install),

  setUserId: (id) => ReactMoE.setUserUniqueID(id),
  setUserName: (name) => ReactMoE.setUserName(name),
  setFirstName: (name) => ReactMoE.setUserFirstName(name),
  setLastName: (name) => ReactMoE.setUserLastName(name),
  setEmail: (email) => ReactMoE.setUserEmailID(email),
  setMobile: (mobile) => ReactMoE.setUserContactNumber(mobile),
  setUserAttribute: (name, value) => ReactMoE.setUserAttribute(name, value),
  logout: () => ReactMoE.logout(),

  trackEvent(name, attributes) {
    const properties = new MoEProperties();
    for (const [key, value] of Object.entries(attributes)) {
      properties.addAttribute(key, value as Parameters<MoEProperties['addAttribute']>[1]);
    }
    ReactMoE.trackEvent(name, properties);
  },

  requestPushPermission: () => ReactMoE.requestPushPermissionAndroid(),
  registerForPush: () => ReactMoE.registerForPush(),
  showInAppMessages: () => ReactMoE.showInApp(),

  onPushToken: (listener) => ReactMoE.setEventListener('pushTokenGenerated', (token) => listener(token as unknown as PushToken)),
  onPushClick: (listener) => ReactMoE.setEventListener('pushClicked', (click) => listener(click as unknown as PushClick)),
  onInAppClick: (listener) => ReactMoE.setEventListener('inAppCampaignClicked', (click) => listener(click as unknown as InAppClick)),
};
