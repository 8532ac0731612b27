import { Api } from '@/core/api';
import { createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { PaymentGateways, PaymentMethods } from '@/core/constants';
import { logSentry } from '@/core/crash-log';
import { asAmount, asId, asListOf, asRecord, asText, type Reader } from '@/core/records/readers';
import { isRecord, type Amount, type Id } from '@/core/records/server-values';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { ngeniusSdk } from '@/platform/payments';
import type { GatewayRecord } from '@/platform/payments/types';

import type { Confirmation } from './confirmations';
import { waitForPayment } from './wait-for-payment';

export interface PayableCard {
  id: Id;
  scheme?: string;
  maskedPan?: string;
}

/** Details from the server for a payment by card or Apple Pay. */
export interface NgeniusPayload {
  paymentUrl?: string;
  redirectUrl?: string;
  orderId?: Id;
  amount?: Amount;
  ngenius_order_object?: GatewayRecord;
  savedCards?: PayableCard[];
  isSavedCardFeatureEnabled?: boolean;
  isCvvRequired?: boolean;
  saveCardbyDefault?: boolean;
  isApplePayEnabled?: boolean;
  applePayConfig?: GatewayRecord;
  language?: string;
  shouldShowOrderAmountOnSDK?: boolean;
}

const asFlag: Reader<boolean> = (value) => (value === undefined || value === null ? undefined : Boolean(value));
const asGatewayRecord = asRecord<GatewayRecord>({});

export const asNgeniusPayload = asRecord<NgeniusPayload>({
  paymentUrl: asText,
  redirectUrl: asText,
  orderId: asId,
  amount: asAmount,
  ngenius_order_object: asGatewayRecord,
  savedCards: asListOf(asRecord<PayableCard>({ id: asId, scheme: asText, maskedPan: asText }, ['id'])),
  isSavedCardFeatureEnabled: asFlag,
  isCvvRequired: asFlag,
  saveCardbyDefault: asFlag,
  isApplePayEnabled: asFlag,
  applePayConfig: asGatewayRecord,
  language: asText,
  shouldShowOrderAmountOnSDK: asFlag,
});

type PaymentChoice =
  | { type: typeof PaymentMethods.SAVED_CARD; savedCard: { id: Id; cvv: string } }
  | { type: typeof PaymentMethods.NEW_CARD; shouldSaveCard: boolean }
  | { type: typeof PaymentMethods.APPLE_PAY; payload: GatewayRecord };

interface OpenPayment {
  sid: string;
  data: NgeniusPayload;
}

/** The payment in progress, by card or Apple Pay. While this is set, `NgeniusPayments` shows the card selection. */
export const [__ngeniusConfigAtom, ngeniusConfigReadAtom, ngeniusConfigWriteAtom] = readWriteAtoms<OpenPayment | null>(null);
export const useGetNgeniusConfigAtom = createValueHook(ngeniusConfigReadAtom);

let resolvePayment: (confirmation: Confirmation | null | Promise<Confirmation | null>) => void = () => undefined;
let isRunning = false;

/**
 * Opens the card selection. Resolves to the confirmation for the server, or null if the customer closed the card selection or
 * stopped waiting for the payment result. Rejects if the payment fails.
 */
export function openNgenius(payment: OpenPayment): Promise<Confirmation | null> {
  const { language, shouldShowOrderAmountOnSDK } = payment.data;
  isRunning = false;
  lastPayment = {};
  ngeniusSdk.initSDK({ language: language || 'en', shouldShowOrderAmount: Boolean(shouldShowOrderAmountOnSDK) });
  return new Promise((resolve) => {
    resolvePayment = resolve;
    store.set(ngeniusConfigWriteAtom, payment);
  });
}

/** Closes the card selection. Call this when the payment has ended. */
export const closeNgenius = (): void => store.set(ngeniusConfigWriteAtom, null);

/** Cancels the card selection. Does nothing while a payment is running. */
export function cancelNgenius(): void {
  if (!isRunning) resolvePayment(null);
}

const report = (message: string, error: Error, extra: object): void =>
  logSentry({ message, level: 'info', extra: { error: error.message, ...extra } });

/**
 * The last payment, for error reports. Reports leave the device, so this contains neither the CVV nor the gateway's
 * order, whose links give access to the payment.
 */
let lastPayment = {};
function describe({ sid, data }: OpenPayment, choice: PaymentChoice): object {
  const { ngenius_order_object: _order, ...payload } = data;
  const isSaved = choice.type === PaymentMethods.SAVED_CARD;
  return { paymentConfig: isSaved ? { type: choice.type, savedCard: { id: choice.savedCard.id } } : choice, payload, sid };
}

export const reportUnpaid = (error: Error): void => report('Ngenius :: Ngenius Payment Error', error, lastPayment);
export const reportUnconfirmed = (error: Error): void => report('Ngenius-Magento :: Ngenius Redirect URL Failed', error, lastPayment);

const payWithSavedCardApi = ({ paymentUrl = '' }: NgeniusPayload, { id, cvv }: { id: Id; cvv: string }) =>
  Api.post<{ data?: unknown }>({ baseURL: paymentUrl, endpoint: '', postData: { card_id: id, cvv } });

async function authoriseSavedCard({ data }: { data?: unknown }): Promise<unknown> {
  if (!isRecord(data)) throw new Error('The response contains no data for 3-D Secure');
  return ngeniusSdk.payWithSavedCard(data);
}

async function run(payment: OpenPayment, choice: PaymentChoice): Promise<Confirmation | null> {
  const { data, sid } = payment;
  const order = data.ngenius_order_object;
  const shouldSaveCard = choice.type === PaymentMethods.NEW_CARD && choice.shouldSaveCard;
  async function step<Result>(failure: string, work: () => Promise<Result>): Promise<Result> {
    const [error, result] = await to(work());
    if (!error) return result;
    const card = choice.type === PaymentMethods.SAVED_CARD ? { card_id: choice.savedCard.id } : {};
    const apple = choice.type === PaymentMethods.APPLE_PAY ? { applePayConfig: choice.payload } : {};
    report(failure, error, { ...card, ...apple, orderId: data.orderId, paymentUrl: data.paymentUrl, sid });
    throw error;
  }
  const waitForResult = (pay: () => Promise<unknown>) =>
    waitForPayment(async () => {
      await pay();
      return { gateway: PaymentGateways.NGENIUS, sid, redirectUrl: data.redirectUrl ?? '', shouldSaveCard };
    });
  async function withOrder(pay: (given: GatewayRecord) => Promise<unknown>): Promise<Confirmation | null> {
    if (!order) throw new Error();
    return waitForResult(() => pay(order));
  }

  if (choice.type === PaymentMethods.SAVED_CARD) {
    const response = await step('Ngenius-Magento :: Ngenius payment API(magento) failed', () =>
      payWithSavedCardApi(data, choice.savedCard),
    );
    return step('Ngenius :: Ngenius Pay with Saved card failed', () => waitForResult(() => authoriseSavedCard(response)));
  }
  if (choice.type === PaymentMethods.NEW_CARD) {
    return step('Ngenius :: Ngenius Pay with card failed', () => withOrder(ngeniusSdk.payWithCard));
  }
  return step('Ngenius :: Apple pay error', () => withOrder((given) => ngeniusSdk.payWithApplePay(given, choice.payload)));
}

/** Pays with the selected method. Ignores further taps while a payment is running. */
export function payWithNgenius(choice: PaymentChoice): void {
  const payment = store.get(ngeniusConfigReadAtom);
  if (!payment || isRunning) return;
  isRunning = true;
  lastPayment = describe(payment, choice);
  resolvePayment(runWithLoader(() => run(payment, choice)));
}

/** Turns Apple Pay off on devices that don't support it. */
export async function withApplePay(data: NgeniusPayload): Promise<NgeniusPayload> {
  if (!data.isApplePayEnabled || !data.applePayConfig) return data;
  const [, isSupported] = await to(ngeniusSdk.isApplePaySupported());
  return { ...data, isApplePayEnabled: Boolean(isSupported) };
}
