import { act, renderHook } from '@testing-library/react';

import { mockServer } from '#test/mock-server';
import { store } from '@/core/atoms';
import { PaymentMethods } from '@/core/constants';
import { loaderExitReadAtom, loaderReadAtom } from '@/design-system/loader';
import { crashReports } from '@/platform/crash-reports';
import { juspaySdk, ngeniusSdk, razorpaySdk } from '@/platform/payments';

import { confirmPayment, retryConfirmation } from './confirmations';
import { ngeniusConfigReadAtom, payWithNgenius } from './ngenius';
import { pay } from './pay';
import { useLatePayments } from './wait-for-payment';

type PaymentChoice = Parameters<typeof payWithNgenius>[0];

const SHOP = 'https://shop.test';
const PAYLOADS = {
  juspay: { options: { payload: { orderId: '9' } } },
  razorpay: { options: { key: 'test' } },
  ngenius: { paymentUrl: `${SHOP}/card`, redirectUrl: `${SHOP}/confirm`, ngenius_order_object: { reference: '7' } },
};
const NEW_CARD: PaymentChoice = { type: PaymentMethods.NEW_CARD, shouldSaveCard: false };
const SAVED_CARD: PaymentChoice = { type: PaymentMethods.SAVED_CARD, savedCard: { id: '9', cvv: '123' } };
const APPLE_PAY: PaymentChoice = { type: PaymentMethods.APPLE_PAY, payload: { merchantIdentifier: 'merchant.test' } };

const settle = () => act(async () => void (await jest.advanceTimersByTimeAsync(10)));

/** Starts a payment. If the card selection opens, pays with `choice`. */
async function startPayment(pg: keyof typeof PAYLOADS, choice = NEW_CARD, responses = {}) {
  const server = mockServer({ '/sid/7': PAYLOADS[pg], '/confirm': { order_id: '100' }, '/src/app': { order_id: '100' }, ...responses });
  let outcome: Awaited<ReturnType<typeof pay>> | undefined;
  void pay({ url: `${SHOP}/order/9/sid/7`, pg }, () => undefined).then((result) => (outcome = result));
  await settle();
  if (store.get(ngeniusConfigReadAtom)) payWithNgenius(choice);
  await settle();
  return { ...server, getOutcome: () => outcome };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

test.each([
  ['confirms', () => Promise.resolve({}), 'paid', 1],
  ['rejects', () => Promise.reject(new Error('No')), 'unpaid', 0],
])('returns the payment result after the holder of a saved card %s the payment', async (_, payWithCard, status, confirmed) => {
  const sdk = jest.spyOn(ngeniusSdk, 'payWithSavedCard').mockImplementation(payWithCard);
  const data = { reference: '735', state: 'AWAIT_3DS' };
  const { getOutcome, requestsTo } = await startPayment('ngenius', SAVED_CARD, { '/card': { data } });
  expect(sdk).toHaveBeenCalledWith(data);
  expect([getOutcome()?.status, requestsTo('/confirm').length]).toEqual([status, confirmed]);
});

test.each([
  [true, '1'],
  [false, undefined],
])('charges a new card once despite repeated taps, and saves it only if selected (shouldSaveCard: %p)', async (shouldSaveCard, stored) => {
  const sdk = jest.spyOn(ngeniusSdk, 'payWithCard').mockImplementation(() => new Promise((resolve) => setTimeout(resolve, 20, {})));
  const choice: PaymentChoice = { type: PaymentMethods.NEW_CARD, shouldSaveCard };
  const { requestsTo } = await startPayment('ngenius', choice);
  payWithNgenius(choice);
  await settle();
  await settle();
  expect([sdk.mock.calls.length, requestsTo('/confirm').map(({ query }) => query.should_save_card)]).toEqual([1, [stored]]);
});

test.each([
  ['with a saved card', SAVED_CARD, { type: PaymentMethods.SAVED_CARD, savedCard: { id: '9' } }],
  ['with Apple Pay', APPLE_PAY, APPLE_PAY],
])('error reports of a failed payment %s contain neither the CVV nor the gateway order', async (_, choice, paymentConfig) => {
  const capture = jest.spyOn(crashReports, 'capture').mockClear();
  jest.spyOn(ngeniusSdk, 'payWithApplePay').mockRejectedValue(new Error('No'));
  const { getOutcome } = await startPayment('ngenius', choice, { '/card': { status: 'error', message: 'No' } });
  const outcome = getOutcome();
  if (outcome?.status === 'unpaid') outcome.report?.();
  const { ngenius_order_object: _order, ...payload } = PAYLOADS.ngenius;
  expect(capture.mock.lastCall?.[0].extra).toEqual({ error: 'No', paymentConfig, payload, sid: '7' });
  expect(JSON.stringify(capture.mock.calls)).not.toMatch(/cvv|reference/);
});

test.each(['juspay', 'razorpay', 'ngenius'] as const)(
  'lets the customer continue while %s returns no result, and confirms the payment when the result arrives',
  async (pg) => {
    let returnResult: () => void = () => undefined;
    const waitForResult = () => new Promise<object>((resolve) => (returnResult = () => resolve({ razorpay_payment_id: '1' })));
    jest.spyOn(razorpaySdk, 'open').mockImplementation(waitForResult);
    jest.spyOn(ngeniusSdk, 'payWithCard').mockImplementation(waitForResult);
    jest.spyOn(juspaySdk, 'isInitialised').mockResolvedValue(true);
    jest.spyOn(juspaySdk, 'process').mockReturnValue();
    jest.spyOn(juspaySdk, 'onEvent').mockImplementation((listener) => {
      returnResult = () => listener('{"event":"process_result","error":false}');
      return () => undefined;
    });

    const { getOutcome, requestsTo } = await startPayment(pg);
    await act(async () => void (await jest.advanceTimersByTimeAsync(20_000)));
    expect(getOutcome()).toBeUndefined();
    store.get(loaderExitReadAtom)?.endWait();
    await settle();
    expect([getOutcome(), store.get(loaderReadAtom), store.get(loaderExitReadAtom), store.get(ngeniusConfigReadAtom)]).toEqual([
      { status: 'unpaid', sid: '7' },
      false,
      null,
      null,
    ]);

    const confirmed = () => requestsTo('/confirm').length + requestsTo('/src/app').length;
    const countLatePayments = () => renderHook(useLatePayments).result.current;
    const previousCount = countLatePayments();
    expect(confirmed()).toBe(0);
    returnResult();
    await settle();
    expect([confirmed(), countLatePayments()]).toEqual([1, previousCount + 1]);
  },
);

test('retryConfirmation returns false without a response, and true after an error response', async () => {
  const { respondWith } = mockServer({ '/src/app': new Error('lost') });
  await expect(confirmPayment({ gateway: 'juspay', sid: '8' })).rejects.toThrow();
  expect(await retryConfirmation('8')).toBe(false);
  respondWith({ '/src/app': { status: 'error', message: 'There is no such payment' } });
  expect(await retryConfirmation('8')).toBe(true);
});
