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

/** Sends an event to Tarvik, the company's own service. Unlike the SDKs, Tarvik also receives events from builds with tracking disabled. */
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

/** Sends an event to Tarvik. Never rejects: if the request fails, the event is lost. */
export async function trackEventsInTarvik(eventName: string, payload?: Payload): Promise<void> {
  await to(trackEventsInTarvikAPI(eventName, payload));
}

export const trackEventsInTarvikWithFlow = (eventName: string, flow: string, payload?: Payload): Promise<void> =>
  trackEventsInTarvik(withFlowPrefix(eventName, flow), payload);
