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

/** Starts a payment, and selects a card if the app asks for one. */
async function begin(pg: keyof typeof PAYLOADS, choice = NEW_CARD, answers = {}) {
  const server = mockServer({ '/sid/7': PAYLOADS[pg], '/confirm': { order_id: '100' }, '/src/app': { order_id: '100' }, ...answers });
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
])('returns the payment result after the holder of a saved card %s the payment', async (_, ask, status, confirmed) => {
  const kit = jest.spyOn(ngeniusSdk, 'payWithSavedCard').mockImplementation(ask);
  const data = { reference: '735', state: 'AWAIT_3DS' };
  const { getOutcome, requestsTo } = await begin('ngenius', SAVED_CARD, { '/card': { data } });
  expect(kit).toHaveBeenCalledWith(data);
  expect([getOutcome()?.status, requestsTo('/confirm').length]).toEqual([status, confirmed]);
});

test.each([
  [true, '1'],
  [false, undefined],
])('charges a new card once despite repeated taps, and saves it only if selected (shouldSaveCard: %p)', async (shouldSaveCard, stored) => {
  const kit = jest.spyOn(ngeniusSdk, 'payWithCard').mockImplementation(() => new Promise((resolve) => setTimeout(resolve, 20, {})));
  const choice: PaymentChoice = { type: PaymentMethods.NEW_CARD, shouldSaveCard };
  const { requestsTo } = await begin('ngenius', choice);
  payWithNgenius(choice);
  await settle();
  await settle();
  expect([kit.mock.calls.length, requestsTo('/confirm').map(({ query }) => query.should_save_card)]).toEqual([1, [stored]]);
});

test.each([
  [SAVED_CARD, { type: PaymentMethods.SAVED_CARD, savedCard: { id: '9' } }],
  [APPLE_PAY, APPLE_PAY],
])('error reports of a failed payment contain neither the CVV nor the gateway order (method: %j)', async (choice, paymentConfig) => {
  const capture = jest.spyOn(crashReports, 'capture').mockClear();
  jest.spyOn(ngeniusSdk, 'payWithApplePay').mockRejectedValue(new Error('No'));
  const { getOutcome } = await begin('ngenius', choice, { '/card': { status: 'error', message: 'No' } });
  const outcome = getOutcome();
  if (outcome?.status === 'unpaid') outcome.report?.();
  const { ngenius_order_object: _order, ...payload } = PAYLOADS.ngenius;
  expect(capture.mock.lastCall?.[0].extra).toEqual({ error: 'No', paymentConfig, payload, sid: '7' });
  expect(JSON.stringify(capture.mock.calls)).not.toContain('cvv');
});

test.each(['juspay', 'razorpay', 'ngenius'] as const)(
  'lets the customer continue while %s returns no result, and confirms the payment when the result arrives',
  async (pg) => {
    let answerLate: () => void = () => undefined;
    const silence = () => new Promise<object>((resolve) => (answerLate = () => resolve({ razorpay_payment_id: '1' })));
    jest.spyOn(razorpaySdk, 'open').mockImplementation(silence);
    jest.spyOn(ngeniusSdk, 'payWithCard').mockImplementation(silence);
    jest.spyOn(juspaySdk, 'isInitialised').mockResolvedValue(true);
    jest.spyOn(juspaySdk, 'process').mockReturnValue();
    jest.spyOn(juspaySdk, 'onEvent').mockImplementation((tell) => {
      answerLate = () => tell('{"event":"process_result","error":false}');
      return () => undefined;
    });

    const { getOutcome, requestsTo } = await begin(pg);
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
    const countLate = () => renderHook(useLatePayments).result.current;
    const heard = countLate();
    expect(confirmed()).toBe(0);
    answerLate();
    await settle();
    expect([confirmed(), countLate()]).toEqual([1, heard + 1]);
  },
);

test('retryConfirmation returns false without a response, and true after any response, even an error', async () => {
  const { respondWith } = mockServer({ '/src/app': new Error('lost') });
  await expect(confirmPayment({ gateway: 'juspay', sid: '8' })).rejects.toThrow();
  expect(await retryConfirmation('8')).toBe(false);
  respondWith({ '/src/app': { status: 'error', message: 'There is no such payment' } });
  expect(await retryConfirmation('8')).toBe(true);
});
