import { Api } from '@/core/api';
import { PaymentGateways } from '@/core/constants';
import { logSentry } from '@/core/crash-log';
import { asRecord } from '@/core/records/readers';
import { isRecord } from '@/core/records/server-values';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { getOrderFromRedirectUrl, getOrderIdFromSuccessUrl, getSidFromRedirectUrl, isSuccessUrl } from '@/features/checkout/order-urls';
import { device } from '@/platform/device';
import { razorpaySdk } from '@/platform/payments';
import type { GatewayRecord } from '@/platform/payments/types';
import { runMutation, runQuietly } from '@/state/query-client';

import { confirmPaymentMutation, type Confirmation } from './confirmations';
import { payWithJuspay } from './juspay';
import { asNgeniusPayload, closeNgenius, openNgenius, reportUnconfirmed, reportUnpaid, withApplePay } from './ngenius';
import { setOrderOfPayment } from './order-of-payment';
import { waitForPayment } from './wait-for-payment';

/**
 * The server's response to a new order or to a payment retry. `url` is the success page, the page of a cancelled order, or
 * the URL that starts the payment with the gateway `pg`.
 */
export interface GatewayResponse {
  url: string;
  pg?: string;
}

type PaymentOutcome =
  | { status: 'paid'; orderId: string }
  /** The payment has failed, was cancelled or isn't confirmed yet. `pg` and `report` are only for the error log. */
  | { status: 'unpaid'; sid: string; pg?: string; report?: () => void }
  /** The gateway has no SDK. The customer pays on its web page at `url`. */
  | { status: 'onPages'; url: string; sid: string };

export const getPaymentGatewayPayload = ({ url }: { url: string }) =>
  Api.get({ baseURL: url, endpoint: '', params: { medium: device.operatingSystem }, read: asRecord<GatewayRecord>({}) });

/** Pays with the gateway's SDK. Returns the confirmation for the server. Resolves to null or rejects if no successful payment is known. */
async function payWithGateway(pg: string | undefined, payload: GatewayRecord, sid: string): Promise<Confirmation | null> {
  const options = isRecord(payload.options) ? payload.options : null;
  if (pg === PaymentGateways.JUSPAY && isRecord(options?.payload)) {
    const { payload: request } = options;
    return runWithLoader(() =>
      waitForPayment(async (isAwaited) => ((await payWithJuspay({ payload: request, sid, isAwaited })) ? { gateway: pg, sid } : null)),
    );
  }
  if (pg === PaymentGateways.RAZORPAY && options) {
    return runWithLoader(() =>
      waitForPayment(async () => ({ gateway: pg, sid, paymentId: (await razorpaySdk.open(options)).razorpay_payment_id ?? '' })),
    );
  }
  const card = asNgeniusPayload(payload);
  if (pg === PaymentGateways.NGENIUS && card) return openNgenius({ sid, data: await withApplePay(card) });
  throw new Error('No such gateway');
}

async function payAndConfirm(pg: string | undefined, payload: GatewayRecord, sid: string): Promise<PaymentOutcome> {
  const isByCard = pg === PaymentGateways.NGENIUS;
  const [error, confirmation] = await to(payWithGateway(pg, payload, sid));
  if (!confirmation) return { status: 'unpaid', sid, report: isByCard && error ? () => reportUnpaid(error) : undefined };
  // If the confirmation fails, the retry screen opens. After a Juspay or Razorpay payment, a lost connection also opens the error popup.
  const run = isByCard ? runQuietly : runMutation;
  const [unconfirmed, orderId] = await to(runWithLoader(() => run(confirmPaymentMutation, confirmation)));
  if (!unconfirmed) return { status: 'paid', orderId };
  return { status: 'unpaid', sid, report: isByCard ? () => reportUnconfirmed(unconfirmed) : undefined };
}

/**
 * Pays for an order and confirms the payment to the server. For a gateway with web pages, only returns their URL. Calls `onStart`
 * right before the first payment screen opens.
 */
export async function pay({ url, pg }: GatewayResponse, onStart: () => void): Promise<PaymentOutcome> {
  if (isSuccessUrl(url)) return { status: 'paid', orderId: getOrderIdFromSuccessUrl(url) };
  const sid = getSidFromRedirectUrl(url);
  setOrderOfPayment(sid, getOrderFromRedirectUrl(url));
  if (pg === PaymentGateways.CC_AVENUE) {
    onStart();
    return { status: 'onPages', url, sid };
  }

  const [error, started] = await to(
    runWithLoader(async () => {
      const payload = await getPaymentGatewayPayload({ url });
      onStart();
      // The payment is wrapped in an object so that it isn't awaited here. Otherwise, this loader would cover the card
      // selection. `payAndConfirm` shows the loader itself when it is needed.
      return { payment: payAndConfirm(pg, payload, sid) };
    }),
  );
  if (error) {
    const orderId = getOrderFromRedirectUrl(url);
    const extra = { error: error.message, data: { url, pg }, orderId, orderIdConfig: { orderId, sid } };
    logSentry({ message: `${pg || 'Payment Gateway'} :: Getting Payment Payload Error`, level: 'info', extra });
    return { status: 'unpaid', sid, pg };
  }
  const outcome = await started.payment;
  closeNgenius();
  return outcome;
}
