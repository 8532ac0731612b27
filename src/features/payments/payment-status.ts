import { mutationOptions } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { AppStrings } from '@/core/app-strings';
import { PaymentStatuses, type PaymentCodes } from '@/core/constants';
import { fieldsOf, type Fields } from '@/core/records/response-fields';
import { asAmount, asAnyRecord, asId, asJson, asListOf, asRecord, asText, type Reader } from '@/core/records/readers';
import type { Amount, Id } from '@/core/records/server-values';
import { to } from '@/core/result';
import { toStringSafe } from '@/core/texts';
import { rejectIfCustomerChanged } from '@/state/customer';

import { retryConfirmation } from './confirmations';
import { getOrderNumbers, isOrderPlaced } from './is-order-placed';
import { getOrderOfPayment, setOrderOfPayment } from './order-of-payment';
import type { GatewayResponse } from './pay';

const { HOLD_ON, COUNTDOWN_TIMER_DESCRIPTION } = AppStrings.orderRetry;
const DEFAULT_POLL_SECONDS = 30;
const DEFAULT_POLL_LIMIT = 3;

export interface UnpaidProduct {
  name?: string;
  qty?: Amount;
  product_id?: Id;
  image?: string;
}
export interface UnpaidShipment {
  kind: 'standard' | 'express' | 'mini_factory' | 'klvdaily';
  slot: string;
  products: UnpaidProduct[];
}

/** The server's response about the last order that was waiting for payment. The order may have been paid or cancelled since. */
export interface PaymentStatus {
  state: 'awaited' | 'paid' | 'cancelled' | 'notReceived';
  orderId: string;
  /** True if `orderId` is not the order for which the app has started the payment. That payment may still succeed. */
  isOther?: boolean;
  shipments: UnpaidShipment[];
  amountPending: string;
  cancelledMessage: string;
  isPayOnDelivery: boolean;
  /** Whether the server lets the customer cancel this order. Null if the setting for all orders applies. */
  canCancel: boolean | null;
  canEditCart: boolean;
  message: string;
  countDownTimerInfo: { title: string; description: string };
  /** Delay between two requests for the payment status, in milliseconds. */
  pollInterval: number;
  pollLimit: number;
}

interface OrderPart {
  type?: string;
  delivery_slot?: string;
  order_items?: UnpaidProduct[];
  amount_pending?: Amount;
}
const asParts = asListOf(
  asRecord<OrderPart>({
    type: asText,
    delivery_slot: asText,
    order_items: asListOf(asRecord<UnpaidProduct>({ name: asText, qty: asAmount, product_id: asId, image: asText })),
    amount_pending: asAmount,
  }),
);
const asTimer = asRecord({ title: asText, description: asText });

const KINDS = ['standard', 'express', 'mini_factory', 'klvdaily'] as const;

const getShipments = (parts: OrderPart[]): UnpaidShipment[] =>
  KINDS.flatMap((kind): UnpaidShipment[] => {
    const own = parts.filter(({ type }) => type === kind);
    const last = own.at(-1);
    if (!last) return [];
    const slot = last.delivery_slot ?? '';
    return [
      {
        kind,
        slot: kind === 'express' || kind === 'mini_factory' ? slot.replace(' - Express Delivery', '') : slot,
        products: (kind === 'standard' ? own : [last]).flatMap((part) => part.order_items ?? []),
      },
    ];
  });

/**
 * Returns the amount to pay: the total from the `parent` entry. If there is no total, returns the first amount other than 0, but
 * not that of the mini factory.
 */
function getAmountPending(parts: OrderPart[]): string {
  let pending: Amount = '';
  for (const { type, amount_pending: amount = '' } of parts) {
    if (type === 'parent' || (type !== 'mini_factory' && Number(pending) === 0)) pending = amount;
  }
  return String(pending);
}

function getState({ status, cancelled }: Fields): PaymentStatus['state'] {
  if (Number(cancelled) === 1) return 'cancelled';
  if (Number(status) === PaymentStatuses.SUCCESS) return 'paid';
  return Number(status) === PaymentStatuses.AWAITED ? 'awaited' : 'notReceived';
}

/** Returns undefined if `order_details` can't be read. Such a response must not count as an unpaid order. */
export const asPaymentStatus: Reader<PaymentStatus> = (given) => {
  const response = fieldsOf(given);
  const parts = asParts(asJson(response.order_details));
  if (!parts) return undefined;
  const timer = asTimer(response.timer);
  return {
    state: getState(response),
    orderId: toStringSafe(response.order_id),
    shipments: getShipments(parts),
    amountPending: getAmountPending(parts),
    cancelledMessage: toStringSafe(response.cancelledMessage),
    isPayOnDelivery: Boolean(response.pay_on_delivery),
    canCancel: response.allow_cancel ? Number(response.allow_cancel) === 1 : null,
    canEditCart: Boolean(response.show_edit_cart),
    message: toStringSafe(response.msg),
    countDownTimerInfo: { title: timer?.title || HOLD_ON, description: timer?.description || COUNTDOWN_TIMER_DESCRIPTION },
    pollInterval: (Number(response.poll_interval) || DEFAULT_POLL_SECONDS) * 1000,
    pollLimit: Number(response.polling_count) || DEFAULT_POLL_LIMIT,
  };
};

const paymentStatusApi = () => Api.get({ baseURL: apiEndpoints.getCheckoutUrl(), endpoint: '/paymentStatus', read: asPaymentStatus });

/**
 * Returns the status of the payment `sid`. If the result has `isOther`, it is about another unpaid order. Returns null or throws
 * while the status is unknown.
 * The request doesn't contain the `sid`: the server responds with the last order that was waiting for payment. If the
 * payment belongs to another order, the order list shows whether that order is paid.
 */
async function getPaymentStatus(sid: string): Promise<PaymentStatus | null> {
  const isConfirmed = await retryConfirmation(sid);
  const status = await rejectIfCustomerChanged(paymentStatusApi());
  if (!getOrderOfPayment(sid)) setOrderOfPayment(sid, status.orderId);
  const orderId = getOrderOfPayment(sid);
  const isOther = Boolean(orderId && status.orderId && orderId !== status.orderId);
  if (orderId && isOther) {
    const [error, isPlaced] = await to(rejectIfCustomerChanged(isOrderPlaced(orderId)));
    if (isPlaced) return { ...status, state: 'paid', orderId };
    // The server has reported another order as paid. The payment `sid` counts as paid only if its order is part of the same split order.
    if (status.state === 'paid') {
      const numbers = await rejectIfCustomerChanged(getOrderNumbers(status.orderId));
      return numbers.includes(orderId) ? status : null;
    }
    if (error) throw error;
  }
  // Before the server has received the confirmation of this payment, it may still report a paid order as unpaid.
  return isConfirmed || status.state === 'paid' ? { ...status, isOther } : null;
}

export const paymentStatusMutation = mutationOptions({ mutationFn: getPaymentStatus });

export type RetryMethod = 'online' | typeof PaymentCodes.CASH_ON_DELIVERY | 'cancel';

/** Starts a new payment for an order, changes it to cash on delivery, or cancels it. */
async function retryPayment({ paymentMethod, sid }: { paymentMethod: RetryMethod; sid: string }): Promise<GatewayResponse> {
  const response = await Api.post({
    baseURL: apiEndpoints.getCheckoutUrl(),
    endpoint: `/retry/sid/${encodeURIComponent(sid)}`,
    postData: { paymentMethod },
    read: asRecord({ url: asText, pg: asText }, ['url']),
  });
  if (!response.url) throw new Error(AppStrings.errors.SOMETHING_WENT_WRONG);
  return response;
}

export const retryPaymentMutation = mutationOptions({ mutationFn: retryPayment });

/** Puts the products of the unpaid order back into the cart. */
export const getReviewCartApi = () => Api.get({ baseURL: apiEndpoints.getCheckoutUrl(), endpoint: '/reviewCart/', read: asAnyRecord });
