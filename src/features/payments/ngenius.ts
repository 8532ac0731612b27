import { Api } from '@/core/api';
import { cellFamily, reading, store } from '@/core/cells';
import { PaymentMethods } from '@/core/constants';
import { logSentry } from '@/core/crash-log';
import { isRecord } from '@/core/records/server-values';
import { to } from '@/core/result';
import { ngeniusKit } from '@/platform/payments';
import type { GatewayRecord } from '@/platform/payments/types';

export interface SavedCard {
  id: string;
  scheme?: string;
  maskedPan?: string;
}

/** What the shop says of a card payment. */
export interface NgeniusPayload {
  paymentUrl?: string;
  redirectUrl?: string;
  orderId?: string;
  amount?: string | number;
  ngenius_order_object?: GatewayRecord;
  savedCards?: SavedCard[];
  isSavedCardFeatureEnabled?: boolean;
  isCvvRequired?: boolean;
  saveCardbyDefault?: boolean;
  isApplePayEnabled?: boolean;
  applePayConfig?: GatewayRecord;
  language?: string;
  shouldShowOrderAmountOnSDK?: boolean;
}

/** How the shopper wants to pay. */
export type PaymentChoice =
  | { type: typeof PaymentMethods.SAVED_CARD; savedCard: { id: string; cvv: string } }
  | { type: typeof PaymentMethods.NEW_CARD; shouldSaveCard: boolean }
  | { type: typeof PaymentMethods.APPLE_PAY };

interface OpenPayment {
  sid: string;
  data: NgeniusPayload;
}

/** The payment whose method is being chosen; the choice shows while there is one. */
export const [__ngeniusConfigAtom, ngeniusConfigReadAtom, ngeniusConfigWriteAtom] = cellFamily<OpenPayment | null>(null);
export const useGetNgeniusConfigAtom = reading(ngeniusConfigReadAtom);

/** How the card payment ended: with the card to be kept or not, or without a payment. */
export type NgeniusResult = { isPaid: false } | { isPaid: true; shouldSaveCard: boolean };
let answer: (result: NgeniusResult) => void = () => undefined;
let isRunning = false;

/** Waits for the shopper to pay or to go back. */
export function openNgenius(payment: OpenPayment): Promise<NgeniusResult> {
  const { language = 'en', shouldShowOrderAmountOnSDK } = payment.data;
  ngeniusKit.configure({ language, shouldShowOrderAmount: Boolean(shouldShowOrderAmountOnSDK) });
  isRunning = false;
  return new Promise((resolve) => {
    answer = resolve;
    store.set(ngeniusConfigWriteAtom, payment);
  });
}

function close(result: NgeniusResult): void {
  store.set(ngeniusConfigWriteAtom, null);
  answer(result);
}

/** The shopper goes back without paying; not while a payment is under way. */
export function leaveNgenius(): void {
  if (!isRunning) close({ isPaid: false });
}

async function payWithSavedCard({ paymentUrl }: NgeniusPayload, { id, cvv }: { id: string; cvv: string }): Promise<unknown> {
  const response = await Api.post<{ data?: unknown }>({ baseURL: paymentUrl ?? '', endpoint: '', postData: { card_id: id, cvv } });
  if (!isRecord(response.data)) throw new Error('No answer for the bank');
  return ngeniusKit.payWithSavedCard(response.data);
}

async function run(data: NgeniusPayload, choice: PaymentChoice): Promise<unknown> {
  if (choice.type === PaymentMethods.SAVED_CARD) return payWithSavedCard(data, choice.savedCard);
  const order = data.ngenius_order_object;
  if (!order) throw new Error('The payment has no order');
  return choice.type === PaymentMethods.NEW_CARD ? ngeniusKit.payWithCard(order) : ngeniusKit.payWithApplePay(order, data.applePayConfig ?? {});
}

/** Pays as chosen. Another press while that runs changes nothing. */
export async function payWithNgenius(choice: PaymentChoice): Promise<void> {
  const payment = store.get(ngeniusConfigReadAtom);
  if (!payment || isRunning) return;
  isRunning = true;
  const { sid, data } = payment;
  const [error] = await to(run(data, choice));
  isRunning = false;
  if (error) {
    // Neither the card's code nor the order, whose links open the payment, may leave the phone.
    const { orderId, paymentUrl } = data;
    logSentry({ message: 'Ngenius :: Ngenius Payment Error', level: 'info', extra: { error: error.message, type: choice.type, orderId, paymentUrl, sid } });
  }
  close(error ? { isPaid: false } : { isPaid: true, shouldSaveCard: choice.type === PaymentMethods.NEW_CARD && choice.shouldSaveCard });
}

/** Apple Pay is offered only on a phone that has it. */
export async function withApplePay(data: NgeniusPayload): Promise<NgeniusPayload> {
  if (!data.isApplePayEnabled || !data.applePayConfig) return data;
  const [, isSupported] = await to(ngeniusKit.isApplePaySupported());
  return { ...data, isApplePayEnabled: Boolean(isSupported) };
}
