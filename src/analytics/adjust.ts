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
import { attempt, guarded, heldUntil } from './sink';

/** India's first: most shoppers are there. */
const SERVICE_DOMAINS = ['adjust.net.in', 'adjust.com'];
/** The advertising networks are not told who the shopper is. */
const CALLBACK_ONLY_KEYS = ['device_id', 'phone', 'email', 'name'];
/** Nor where the door is: an address, which travels as JSON, or an exact position. */
const DOOR = /"firstname":|^-?\d+\.\d+,-?\d+\.\d+$/;
const TRACKING_AUTHORISED = 3;

type AttributionParameters = Record<string, unknown>;

interface RevenueOptions {
  revenueKey: string;
  transactionIdKey: string;
}

// The first screens report before the service has started, which would lose their events.
const service = heldUntil('start', guarded(attribution));

/** Read from the phone at every call, so that it is right from the first event on. */
export const getUniqueDeviceId = (): string => device.uniqueId();

const canAddPartnerParameter = (key: string, text: string): boolean => !CALLBACK_ONLY_KEYS.includes(key) && !DOOR.test(text);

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

/** The service takes texts only. Records travel as JSON. */
function toText(value: unknown): string {
  if (Array.isArray(value)) return value.map(toText).join(',');
  return isRecord(value) ? JSON.stringify(value) : String(value ?? '');
}

async function trackEvent(token: string, given: AttributionParameters, revenue?: RevenueOptions): Promise<void> {
  if (EnvConfig.DISABLE_TRACKING) return;
  const experiment = Experiment.getActiveExperiment();
  const parameters: AttributionParameters = {
    ...given,
    medium: getPlatform(),
    device_id: getUniqueDeviceId(),
    fu_version: await getCodePushVersion(),
  };
  if (!parameters.exp_name) {
    parameters.exp_name = experiment?.name;
    parameters.exp_variant = experiment?.variant;
  }

  const present = Object.entries(parameters).flatMap(([key, value]) => (value ? [[key, toText(value)] as const] : []));
  const hasRevenue = revenue && parameters.currency && parameters.revenue;
  const amount = hasRevenue ? Number.parseFloat(String(parameters[revenue.revenueKey])) : Number.NaN;
  const receipt = hasRevenue ? parameters[revenue.transactionIdKey] : '';
  service.trackEvent({
    token,
    callbackParameters: Object.fromEntries(present),
    partnerParameters: Object.fromEntries(present.filter(([key, text]) => canAddPartnerParameter(key, text))),
    revenue: Number.isNaN(amount) ? undefined : { amount, currency: String(parameters.currency) },
    deduplicationId: receipt ? String(receipt) : undefined,
  });
}

export const AdjustService = guarded({ initialize, trackEvent });

/**
 * The phone's advertising id. Fails where the shopper has not allowed it. On iOS a shopper who answered is not asked
 * again until the answer was changed in the system's settings.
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
