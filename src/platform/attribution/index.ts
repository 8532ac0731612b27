/*
 * Connects the native app to the Adjust SDK. Settings and events are first collected in an Adjust
 * object, which is then handed over complete. The SDK's callback getters become promises, and the
 * request for the tracking prompt also waits until the app is active.
 */
import { AppState } from 'react-native';
import { Adjust, AdjustConfig, AdjustEvent } from 'react-native-adjust';

import type { Attribution } from './types';

/**
 * Resolves once the app is active. While another system prompt is open, such as the one for notifications, the app is
 * inactive and iOS doesn't show the tracking prompt.
 */
const untilAppIsActive = (): Promise<void> =>
  new Promise((resolve) => {
    if (AppState.currentState === 'active') return resolve();
    const subscription = AppState.addEventListener('change', (state) => {
      // A change to `background` or `inactive` keeps the listener waiting. The first `active`
      // removes it, so that no listener is left behind after a request.
      if (state !== 'active') return;
      subscription.remove();
      resolve();
    });
  });

export const attribution: Attribution = {
  start({ appToken, environment, domains, onEventFailed, onSessionFailed, onAttribution }) {
    const config = new AdjustConfig(appToken, environment);
    config.enableSendingInBackground();
    config.setUrlStrategy(domains, true, false);
    config.setEventTrackingFailedCallback(onEventFailed);
    config.setSessionTrackingFailedCallback(onSessionFailed);
    config.setAttributionCallback(onAttribution);
    // Has to come last, because the SDK starts with the settings and callbacks that the config
    // holds at this point.
    Adjust.initSdk(config);
  },
  addGlobalCallbackParameter: (key, value) => Adjust.addGlobalCallbackParameter(key, value),
  trackEvent({ token, callbackParameters, partnerParameters, revenue, deduplicationId }) {
    const event = new AdjustEvent(token);
    for (const [key, value] of Object.entries(callbackParameters)) event.addCallbackParameter(key, value);
    for (const [key, value] of Object.entries(partnerParameters)) event.addPartnerParameter(key, value);
    // `revenue` is an object, so an amount of 0 is still sent. Only a missing revenue is skipped.
    if (revenue) event.setRevenue(revenue.amount, revenue.currency);
    if (deduplicationId) event.setDeduplicationId(deduplicationId);
    Adjust.trackEvent(event);
  },

  getGoogleAdvertisingId: () => new Promise((resolve) => Adjust.getGoogleAdId(resolve)),
  getIdfa: () => new Promise((resolve) => Adjust.getIdfa(resolve)),
  getTrackingStatus: () => new Promise((resolve) => Adjust.getAppTrackingAuthorizationStatus(resolve)),
  async requestTracking() {
    await untilAppIsActive();
    return new Promise((resolve) => Adjust.requestAppTrackingAuthorization(resolve));
  },
};
