import { Api } from '@/core/api';
import { createValueHook, readWriteAtoms, store } from '@/core/atoms';
import { PaymentGateways, PaymentMethods } from '@/core/constants';
import { logSentry } from '@/core/crash-log';
import { asAmount, asId, asListOf, asRecord, asText, type Reader } from '@/core/records/readers';
import { isRecord, type Amount, type Id } from '@/core/records/server-values';
import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { ngeniusKit } from '@/platform/payments';
import type { GatewayRecord } from '@/platform/payments/types';

import type { Confirmation } from './confirmations';
import { untilAnswered } from './unanswered-payment';

export interface PayableCard {
  id: Id;
  scheme?: string;
  maskedPan?: string;
}

/** What the shop says of a card payment. */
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

/** How the shopper wants to pay. */
type PaymentChoice =
  | { type: typeof PaymentMethods.SAVED_CARD; savedCard: { id: Id; cvv: string } }
  | { type: typeof PaymentMethods.NEW_CARD; shouldSaveCard: boolean }
  | { type: typeof PaymentMethods.APPLE_PAY; payload: GatewayRecord };

interface OpenPayment {
  sid: string;
  data: NgeniusPayload;
}

/** The payment whose method is being chosen; the choice shows while there is one. */
export const [__ngeniusConfigAtom, ngeniusConfigReadAtom, ngeniusConfigWriteAtom] = readWriteAtoms<OpenPayment | null>(null);
export const useGetNgeniusConfigAtom = createValueHook(ngeniusConfigReadAtom);

let answer: (confirmation: Confirmation | null | Promise<Confirmation | null>) => void = () => undefined;
let isRunning = false;

/** Waits for the shopper to pay or to go back. Gives what the shop must hear of the payment; null when there was none. */
export function openNgenius(payment: OpenPayment): Promise<Confirmation | null> {
  const { language, shouldShowOrderAmountOnSDK } = payment.data;
  isRunning = false;
  latest = {};
  ngeniusKit.initSDK({ language: language || 'en', shouldShowOrderAmount: Boolean(shouldShowOrderAmountOnSDK) });
  return new Promise((resolve) => {
    answer = resolve;
    store.set(ngeniusConfigWriteAtom, payment);
  });
}

/** The choice stays over the page until it is known how the payment went. */
export const closeNgenius = (): void => store.set(ngeniusConfigWriteAtom, null);

/** The shopper goes back without paying; not while a payment is under way. */
export function leaveNgenius(): void {
  if (!isRunning) answer(null);
}

const report = (message: string, error: Error, extra: object): void =>
  logSentry({ message, level: 'info', extra: { error: error.message, ...extra } });

/** The payment that was begun last, for reports. Neither the card's code nor the order, whose links open the payment, may leave the phone. */
let latest = {};
function describe({ sid, data }: OpenPayment, choice: PaymentChoice): object {
  const { ngenius_order_object: _order, ...payload } = data;
  const isSaved = choice.type === PaymentMethods.SAVED_CARD;
  return { paymentConfig: isSaved ? { type: choice.type, savedCard: { id: choice.savedCard.id } } : choice, payload, sid };
}

export const reportUnpaid = (error: Error): void => report('Ngenius :: Ngenius Payment Error', error, latest);
export const reportUnconfirmed = (error: Error): void => report('Ngenius-Magento :: Ngenius Redirect URL Failed', error, latest);

const payWithSavedCardApi = ({ paymentUrl = '' }: NgeniusPayload, { id, cvv }: { id: Id; cvv: string }) =>
  Api.post<{ data?: unknown }>({ baseURL: paymentUrl, endpoint: '', postData: { card_id: id, cvv } });

async function askOwner({ data }: { data?: unknown }): Promise<unknown> {
  if (!isRecord(data)) throw new Error('No answer for the bank');
  return ngeniusKit.payWithSavedCard(data);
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
  const heard = (pay: () => Promise<unknown>) =>
    untilAnswered(async () => {
      await pay();
      return { gateway: PaymentGateways.NGENIUS, sid, redirectUrl: data.redirectUrl ?? '', shouldSaveCard };
    });
  async function withOrder(pay: (given: GatewayRecord) => Promise<unknown>): Promise<Confirmation | null> {
    if (!order) throw new Error();
    return heard(() => pay(order));
  }

  if (choice.type === PaymentMethods.SAVED_CARD) {
    const response = await step('Ngenius-Magento :: Ngenius payment API(magento) failed', () =>
      payWithSavedCardApi(data, choice.savedCard),
    );
    return step('Ngenius :: Ngenius Pay with Saved card failed', () => heard(() => askOwner(response)));
  }
  if (choice.type === PaymentMethods.NEW_CARD) {
    return step('Ngenius :: Ngenius Pay with card failed', () => withOrder(ngeniusKit.payWithCard));
  }
  return step('Ngenius :: Apple pay error', () => withOrder((given) => ngeniusKit.payWithApplePay(given, choice.payload)));
}

/** Pays as chosen. Another press while that runs changes nothing. */
export function payWithNgenius(choice: PaymentChoice): void {
  const payment = store.get(ngeniusConfigReadAtom);
  if (!payment || isRunning) return;
  isRunning = true;
  latest = describe(payment, choice);
  answer(runWithLoader(() => run(payment, choice)));
}

/** Apple Pay is offered only on a phone that has it. */
export async function withApplePay(data: NgeniusPayload): Promise<NgeniusPayload> {
  if (!data.isApplePayEnabled || !data.applePayConfig) return data;
  const [, isSupported] = await to(ngeniusKit.isApplePaySupported());
  return { ...data, isApplePayEnabled: Boolean(isSupported) };
}
