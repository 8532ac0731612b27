import { getAdvertisementId, getUniqueDeviceId } from '@/analytics/adjust';
import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { getAppid, getGcmId } from '@/core/app-info';
import { getAppVersion, getCodePushVersion } from '@/core/app-version';
import { to } from '@/core/result';
import { device } from '@/platform/device';

/** Reports the installation to the server. Called when a landing screen of the onboarding opens. */
export async function reportInstall(): Promise<void> {
  const [, advertisementId] = device.operatingSystem === 'android' ? await to(getAdvertisementId(false)) : [null, ''];
  await Api.post({
    baseURL: apiEndpoints.getUtilsUrl(),
    endpoint: '/install',
    postData: {
      appid: getAppid(),
      advertisement_id: advertisementId ?? '',
      deviceid: getUniqueDeviceId(),
      domain: '',
      fu_version: await getCodePushVersion(),
      gcmid: getGcmId(),
      version: getAppVersion(),
    },
  });
}
