import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { appData } from '@/core/app-data';
import { getAppid } from '@/core/app-info';
import { getAppVersion, getCodePushVersion } from '@/core/app-version';
import { to } from '@/core/result';
import { device } from '@/platform/device';

import { Experiment } from './experiment';
import { withFlowPrefix } from './flow';

type Payload = Record<string, unknown>;

/** Posts one event to the shop's own intake, which is told in every build, also in those without tracking. */
export async function trackEventsInTarvikAPI(eventName: string, payload?: Payload): Promise<unknown> {
  const customerId = appData.getUserInfo()?.id || '';
  const token = appData.getTarvikAuthToken();
  const experiment = Experiment.getActiveExperiment();
  return Api.post({
    baseURL: apiEndpoints.getTarvikEventsUrl(),
    endpoint: '',
    postData: {
      medium: device.operatingSystem,
      appId: getAppid(),
      appVersion: getAppVersion(),
      cpVersion: await getCodePushVersion(),
      customerId,
      eventName,
      payload,
      exp_name: experiment?.name ?? '',
      exp_variant: experiment?.variant ?? '',
    },
    ignorePostDataFormatting: true,
    headers: { 'content-type': 'application/json', Authorization: `Bearer ${token}` },
  });
}

/** A lost event is no matter for the shopper: nothing is shown, kept or sent again. */
export async function trackEventsInTarvik(eventName: string, payload?: Payload): Promise<void> {
  await to(trackEventsInTarvikAPI(eventName, payload));
}

export const trackEventsInTarvikWithFlow = (eventName: string, flow: string, payload?: Payload): Promise<void> =>
  trackEventsInTarvik(withFlowPrefix(eventName, flow), payload);
