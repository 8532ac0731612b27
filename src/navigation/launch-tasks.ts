import { useEffect } from 'react';

import { AdjustService } from '@/analytics/adjust';
import { AdjustAnalytics } from '@/analytics/adjust-events';
import { Analytics } from '@/analytics/analytics';
import { FirebaseAnalytics } from '@/analytics/firebase';
import { MoEngage } from '@/analytics/moengage';
import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { getAppInfo, updateAppInfoItems } from '@/core/app-info';
import { getAppVersion, getCodePushVersion } from '@/core/app-version';
import { to } from '@/core/result';
import { getIsNewInstall, setAppOpenedAfterInstall } from '@/core/storage';
import { toStringSafe } from '@/core/texts';
import { openDeeplinkURL } from '@/features/launch/open-link';
import { device } from '@/platform/device';
import type { InAppClick, PushClick } from '@/platform/engagement/types';

import { syncWithOtherWindows } from './refreshers/sync-with-other-windows';

async function reportAppVersion(): Promise<void> {
  const codePushVersion = await getCodePushVersion();
  Analytics.setAppVersion({ appVersion: getAppVersion(), codePushVersion });
}

/** Reports the launch. Called before the first screen renders, so that customers who leave earlier are counted, too. */
export function reportLaunch(): void {
  FirebaseAnalytics.trackEvent('app_ready', { event_category: 'app_ready' });
  void reportAppVersion();
  AdjustService.initialize();
  AdjustAnalytics.trackAppOpen();
}

/** Sends this installation's push token to the server, unless the server already has it. */
export async function savePushToken({ pushToken }: { pushToken: string }): Promise<void> {
  const appInfo = getAppInfo();
  if (!pushToken || pushToken === appInfo?.gcmid) return;
  const [error] = await to(
    Api.get({
      baseURL: apiEndpoints.getPushNotificationUrl({ appId: appInfo?.appid ?? '', gcmid: pushToken }),
      endpoint: '',
    }),
  );
  if (!error) updateAppInfoItems({ gcmid: pushToken });
}

/** Returns the app link in a push notification, or an empty string if there is none. */
function getPushLink({ data }: PushClick): string {
  const payload = data?.payload ?? {};
  if (device.operatingSystem === 'ios') return toStringSafe((payload.app_extra as Record<string, unknown>)?.moe_deeplink);
  const link = toStringSafe(payload.gcm_webUrl);
  return link.startsWith('app.') ? link : '';
}

function getInAppLink({ action }: InAppClick): string {
  const link = toStringSafe(action?.navigationUrl);
  return device.operatingSystem === 'android' || link.startsWith('app.') ? link : '';
}

function openLink(link: string): void {
  if (link) void openDeeplinkURL(link);
}

function startEngagement(): void {
  MoEngage.initialize();
  if (getIsNewInstall()) {
    MoEngage.reportInstall();
    setAppOpenedAfterInstall();
  }
  MoEngage.onGeneratePushToken(({ token }) => void savePushToken({ pushToken: toStringSafe(token) }));
  MoEngage.onPushNotificationClick((click) => openLink(getPushLink(click)));
  MoEngage.onInAppClick((click) => openLink(getInAppLink(click)));
}

/** Starts the services that the first screen doesn't need, such as push notifications. Called after the first paint. */
export function startServices(): void {
  startEngagement();
  syncWithOtherWindows();
  void import('@/features/payments/juspay').then(
    ({ startJuspaySDK }) => startJuspaySDK(),
    () => undefined,
  );
}

let wasPushPermissionAsked = false;

/** Asks for the notification permission and shows in-app messages, once per launch. Called when the home tabs open. */
export function useInitMoEngageNotifications(): void {
  useEffect(() => {
    if (wasPushPermissionAsked) return;
    wasPushPermissionAsked = true;
    MoEngage.requestPushPermissionAndroid();
    MoEngage.registerForPushIOS();
    MoEngage.showInAppNotification();
  }, []);
}
