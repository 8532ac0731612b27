import { AdjustAnalytics } from '@/analytics/adjust-events';
import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { appData } from '@/core/app-data';
import { getAppVersion } from '@/core/app-version';
import { createSelectorHook, store } from '@/core/atoms';
import { CountryCodes, PaymentGateways } from '@/core/constants';
import { getJuspayErrorLogMessage, logSentry } from '@/core/crash-log';
import { EnvConfig } from '@/core/env-config';
import { isRecord } from '@/core/records/server-values';
import { randomUuid } from '@/core/uuid';
import { loaderWriteAtom } from '@/design-system/loader';
import { device } from '@/platform/device';
import { onBackPress } from '@/platform/back-press';
import { buildSettings } from '@/platform/build-settings';
import { juspaySdk } from '@/platform/payments';
import type { GatewayRecord } from '@/platform/payments/types';
import { appDataReadAtom, type getJuspayClickStreamConfig } from '@/state/app-init';
import { getCustomerId } from '@/state/customer';

import { BatchProcessing } from './batch-processing';

const CLIENT_ID = buildSettings.paymentClientId;
const SERVICE = 'in.juspay.hyperpay';

interface HyperEvent {
  event?: string;
  error?: unknown;
  errorCode?: string;
  errorMessage?: string;
  payload?: GatewayRecord;
}

function readEvent(text: string): HyperEvent | null {
  try {
    const event: unknown = JSON.parse(text);
    return isRecord(event) ? event : {};
  } catch {
    return null;
  }
}

export const useMerchantId = createSelectorHook(
  appDataReadAtom,
  (data) => data?.juspay_config?.mid || (data?.country === CountryCodes.AE ? 'klvuae' : 'kelvaro'),
);

const report = (defaultMessage: string, failure: HyperEvent, extra: object = {}) =>
  logSentry({
    message: getJuspayErrorLogMessage({ data: failure, default: defaultMessage }),
    level: 'info',
    extra: { ...failure, ...extra },
  });

/** Preloads the screens of the Juspay SDK, so that they open quickly, and reports errors of its initialisation. */
export function startJuspaySDK(): void {
  juspaySdk.preFetch(JSON.stringify({ service: SERVICE, betaAssets: false, payload: { clientId: CLIENT_ID } }));
  juspaySdk.createHyperServices();
  juspaySdk.onEvent((text) => {
    const event = readEvent(text);
    if (!event) logSentry({ message: 'JUSPAY :: Error in hyperSDK response parsing', level: 'info', extra: { response: text } });
    else if (event.event === 'initiate_result' && event.error && event.errorCode) report('JUSPAY :: SDK initiate API failed', event);
  });
}

export async function initiateJuspay(merchantId: string): Promise<void> {
  if (await juspaySdk.isInitialised()) return;
  const payload = {
    action: 'initiate',
    merchantId,
    clientId: CLIENT_ID,
    environment: EnvConfig.IS_DEV_ENV ? 'sandbox' : 'production',
    logLevel: '1',
  };
  juspaySdk.initiate(JSON.stringify({ service: SERVICE, requestId: randomUuid(), betaAssets: false, payload }));
}

/**
 * Sends the log events of the Juspay SDK to the server if the configuration enables this. Returns a function that sends
 * the remaining events and stops.
 */
export function forwardJuspayLog({ active, interval }: ReturnType<typeof getJuspayClickStreamConfig>): (() => void) | undefined {
  if (!active) return undefined;
  const stream = new BatchProcessing<GatewayRecord>({
    interval: interval * 1000,
    job: (batch) =>
      Api.post({
        baseURL: apiEndpoints.getEventsUrl(),
        endpoint: '/juspayEvent',
        postData: {
          event_id: randomUuid(),
          platform: device.operatingSystem,
          app_version: getAppVersion(),
          user_id: getCustomerId(),
          order_id: appData.getOrderid(),
          event_details: JSON.stringify({ ...batch, event_ts: new Date().toISOString() }),
        },
      }),
  });
  stream.start();
  const stopListening = juspaySdk.onEvent((text) => {
    const event = readEvent(text);
    if (event?.event === 'log_stream' && event.payload) stream.enqueue(event.payload);
  });
  return () => {
    stopListening();
    void stream.stop();
  };
}

function reportFailure(event: HyperEvent, sid: string): void {
  if (event.payload?.status !== 'backpressed') return void report('JUSPAY :: SDK process API failed', event, { sid });
  logSentry({ message: 'JUSPAY :: Back button press', level: 'info', extra: { ...event, sid } });
  AdjustAnalytics.trackPgSdkCloseButton({ paymentGateway: PaymentGateways.JUSPAY });
}

interface JuspayPayment {
  payload: GatewayRecord;
  sid: string;
  /** Returns true while the app waits for the payment result, and false once the customer has stopped waiting. */
  isAwaited: () => boolean;
}

/** Opens the payment screens of the Juspay SDK. Resolves to true if the payment succeeded. */
export async function payWithJuspay({ payload, sid, isAwaited }: JuspayPayment): Promise<boolean> {
  appData.setOderId(String(payload.orderId ?? ''));
  if (!(await juspaySdk.isInitialised())) {
    const extra = { countryCode: store.get(appDataReadAtom)?.country ?? '', customerId: getCustomerId() };
    logSentry({ message: 'JUSPAY :: SDK failure -> process API called before completing initiate API', level: 'info', extra });
    return false;
  }
  return new Promise((resolve) => {
    // Pass back navigation to the SDK's screens. Otherwise, `withPaymentLock` would disable the back button there, too.
    const enableBackButton = onBackPress(juspaySdk.handleBackPress);
    const stopListening = juspaySdk.onEvent((text) => {
      const event = readEvent(text);
      if (event?.event === 'show_loader' && isAwaited()) store.set(loaderWriteAtom, true);
      if (event?.event === 'hide_loader' && isAwaited()) store.set(loaderWriteAtom, false);
      if (event?.event !== 'process_result') return;
      stopListening();
      enableBackButton();
      if (event.error) reportFailure(event, sid);
      resolve(!event.error);
    });
    juspaySdk.process(JSON.stringify({ requestId: randomUuid(), service: SERVICE, payload }));
  });
}
