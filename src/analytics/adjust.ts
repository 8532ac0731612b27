import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { getCodePushVersion } from '@/core/app-version';
import { logSentry } from '@/core/crash-log';
import { EnvConfig } from '@/core/env-config';
import { isRecord } from '@/core/records/server-values';
import { getAttLockFromStorage, setAttLockToStorage } from '@/core/storage';
import { getPlatform } from '@/core/texts';
import { attribution } from '@/platform/attribution';
import { device } from '@/platform/device';

import { Experiment } from './experiment';
import { attempt, withoutErrors, queueUntil } from './sdk-calls';

/** Domains of the Adjust servers. The SDK tries the Indian domain first. */
const SERVICE_DOMAINS = ['adjust.net.in', 'adjust.com'];
/** Parameters that advertising networks don't receive: the device ID and contact details. */
const CALLBACK_ONLY_KEYS = ['device_id', 'phone', 'email', 'name'];
/** Matches an address in JSON format, or exact coordinates. Advertising networks receive neither. */
const EXACT_LOCATION = /"firstname":|^-?\d+\.\d+,-?\d+\.\d+$/;
const TRACKING_AUTHORISED = 3;

type AttributionParameters = Record<string, unknown>;

interface RevenueOptions {
  revenueKey: string;
  transactionIdKey: string;
}

// Queue events that are logged before the SDK has started. Otherwise, they would be lost.
const service = queueUntil('start', withoutErrors(attribution));

export const getUniqueDeviceId = (): string => device.uniqueId();

const canAddPartnerParameter = (key: string, text: string): boolean => !CALLBACK_ONLY_KEYS.includes(key) && !EXACT_LOCATION.test(text);

async function saveAttributionAPI(record: object): Promise<void> {
  await Api.post({
    baseURL: apiEndpoints.getUtilsUrl(),
    endpoint: '/setAdjustLabel',
    postData: { data: JSON.stringify(record) },
    headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
  });
}

function initialize(): void {
  service.start({
    appToken: EnvConfig.ADJUST_APP_TOKEN,
    environment: EnvConfig.DISABLE_TRACKING ? 'sandbox' : 'production',
    domains: SERVICE_DOMAINS,
    onEventFailed: (eventFailed) => logSentry({ level: 'info', message: 'Adjust: Failed to register event', extra: { eventFailed } }),
    onSessionFailed: (sessionFailed) =>
      logSentry({ level: 'info', message: 'Adjust: Failed to register session', extra: { sessionFailed } }),
    onAttribution(record) {
      if (Object.keys(record).length > 0) attempt(() => saveAttributionAPI(record));
    },
  });
  service.addGlobalCallbackParameter('device_id', getUniqueDeviceId());
  service.addGlobalCallbackParameter('medium', getPlatform());
}

/** Converts the value of a parameter to a string, because Adjust accepts no other type. Objects become JSON. */
function toText(value: unknown): string {
  if (Array.isArray(value)) return value.map(toText).join(',');
  return isRecord(value) ? JSON.stringify(value) : String(value ?? '');
}

/** Returns the revenue of an event, and the order ID by which Adjust recognises duplicate events. */
function getRevenue(parameters: AttributionParameters, { revenueKey, transactionIdKey }: RevenueOptions) {
  const { currency } = parameters;
  if (!currency || !parameters.revenue) return null;
  const amount = Number.parseFloat(String(parameters[revenueKey]));
  const receipt = parameters[transactionIdKey];
  return {
    revenue: Number.isNaN(amount) ? undefined : { amount, currency: String(currency) },
    deduplicationId: receipt ? String(receipt) : undefined,
  };
}

async function trackEvent(token: string, fields: AttributionParameters, options?: RevenueOptions): Promise<void> {
  if (EnvConfig.DISABLE_TRACKING) return;
  const experiment = Experiment.getActiveExperiment();
  const parameters: AttributionParameters = {
    ...fields,
    medium: getPlatform(),
    device_id: getUniqueDeviceId(),
    fu_version: await getCodePushVersion(),
  };
  if (!parameters.exp_name) {
    parameters.exp_name = experiment?.name;
    parameters.exp_variant = experiment?.variant;
  }

  const filled = Object.entries(parameters).flatMap(([key, value]) => (value ? [[key, toText(value)] as const] : []));
  const revenue = options && getRevenue(parameters, options);
  service.trackEvent({
    token,
    callbackParameters: Object.fromEntries(filled),
    partnerParameters: Object.fromEntries(filled.filter(([key, text]) => canAddPartnerParameter(key, text))),
    revenue: revenue?.revenue,
    deduplicationId: revenue?.deduplicationId,
  });
}

export const AdjustService = withoutErrors({ initialize, trackEvent });

/**
 * Returns the device's advertising ID, or null if it has none.
 * On iOS, rejects if the tracking prompt is forbidden or the customer doesn't allow tracking. Also rejects if tracking was
 * already allowed at the start of the previous call, which may have been in an earlier launch.
 */
export async function getAdvertisementId(isTrackingPromptForbidden = false): Promise<string | null> {
  if (device.operatingSystem === 'android') return attribution.getGoogleAdvertisingId();
  if (isTrackingPromptForbidden) return Promise.reject();

  const status = await attribution.getTrackingStatus();
  if (getAttLockFromStorage() === status) return Promise.reject();
  setAttLockToStorage(status);
  if ((await attribution.requestTracking()) !== TRACKING_AUTHORISED) return Promise.reject();
  return attribution.getIdfa();
}
