import { mutationOptions } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { PaymentGateways, StorageKeys } from '@/core/constants';
import { hasNoResponse } from '@/core/errors';
import { asId, asRecord } from '@/core/records/readers';
import type { Id } from '@/core/records/server-values';
import { to } from '@/core/result';
import { getObjectFromStorage, saveObjectToStorage } from '@/core/storage';

/** What the server needs to know about a payment that the gateway reported as successful. */
export type Confirmation = { sid: string } & (
  | { gateway: typeof PaymentGateways.JUSPAY }
  | { gateway: typeof PaymentGateways.RAZORPAY; paymentId: string }
  | { gateway: typeof PaymentGateways.NGENIUS; redirectUrl: string; shouldSaveCard: boolean }
);

const { UNCONFIRMED_PAYMENTS } = StorageKeys;

const getStoredConfirmations = (): Confirmation[] => {
  const stored = getObjectFromStorage(UNCONFIRMED_PAYMENTS);
  return Array.isArray(stored) ? (stored as Confirmation[]) : [];
};
const replaceStoredConfirmation = (sid: string, replacements: Confirmation[] = []) =>
  saveObjectToStorage(UNCONFIRMED_PAYMENTS, [...getStoredConfirmations().filter((stored) => stored.sid !== sid), ...replacements]);

/** Requires the order ID: a response without it doesn't prove that the server has recorded the payment. */
const read = asRecord({ order_id: asId }, ['order_id']);

function paymentSuccessApi(confirmation: Confirmation): Promise<{ order_id: Id }> {
  if (confirmation.gateway === PaymentGateways.NGENIUS) {
    const { redirectUrl, shouldSaveCard } = confirmation;
    return Api.get({ baseURL: redirectUrl, endpoint: '', params: shouldSaveCard ? { should_save_card: 1 } : {}, read });
  }
  const isJuspay = confirmation.gateway === PaymentGateways.JUSPAY;
  return Api.post({
    baseURL: isJuspay ? apiEndpoints.getJuspaySuccessUrl() : apiEndpoints.getRazorpaySuccessUrl(),
    endpoint: `/redirect/success/sid/${encodeURIComponent(confirmation.sid)}/src/app`,
    postData: isJuspay ? {} : { razorpay_payment_id: confirmation.paymentId },
    read,
  });
}

/**
 * Confirms a payment to the server and returns the order number. Stores the confirmation until the server accepts or rejects
 * it, so that a lost connection doesn't make the customer pay twice.
 */
export async function confirmPayment(confirmation: Confirmation): Promise<string> {
  replaceStoredConfirmation(confirmation.sid, [confirmation]);
  const [error, response] = await to(paymentSuccessApi(confirmation));
  if (!error || !hasNoResponse(error)) replaceStoredConfirmation(confirmation.sid);
  if (error) throw error;
  return String(response.order_id);
}

export const confirmPaymentMutation = mutationOptions({ mutationFn: confirmPayment });

/** Sends the confirmation of a payment again if the server hasn't responded to it. Returns false if it still doesn't respond. */
export async function retryConfirmation(sid: string): Promise<boolean> {
  const stored = getStoredConfirmations().find((confirmation) => confirmation.sid === sid);
  if (stored) await to(confirmPayment(stored));
  return !getStoredConfirmations().some((confirmation) => confirmation.sid === sid);
}
