/*
 * Renders small pages with buttons that call `usePayments`, then checks which screen opens and
 * what is sent. The gateway in the response decides the path: `ccavenuepay` leads to a screen of
 * its own, while `ngenius` fills an atom that stands for the open card selection. The last test
 * makes no payment: it plays log events through captured listeners and then unmounts the page.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { Pressable } from 'react-native';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { ngeniusConfigReadAtom } from '@/features/payments/ngenius';
import { juspaySdk } from '@/platform/payments';
import { appDataWriteAtom } from '@/state/app-init';
import { waitUntilLinksCanOpen, withPaymentLock } from '@/state/payment-lock';

import { usePayments } from './use-payments';

/**
 * The tests expect `sid` 7 from the end of this URL. `pg` selects the gateway, and the second test
 * replaces it.
 */
const RESPONSE = { url: 'https://shop.test/pay/9_100_1/sid/7', pg: 'ccavenuepay' };
function Page() {
  const { proceedToPay } = usePayments();
  return <Pressable testID="pay" onPress={() => void withPaymentLock(() => proceedToPay(RESPONSE))} />;
}

test('a deep link that arrives while an order is sent does not open on top of the payment gateway', async () => {
  // Installed before the tap, so that the timeout in `proceedToPay` that ends the blocking of
  // links runs on the fake clock.
  jest.useFakeTimers();
  const { route } = await openScreen(Page, 'Review', { otherRoutes: ['CcAvenueScreen'] });
  const open = jest.fn();
  await act(async () => {
    fireEvent.click(screen.getByTestId('pay'));
    void waitUntilLinksCanOpen().then(open);
  });
  expect(route()).toMatchObject({ name: 'CcAvenueScreen', params: { sid: '7' } });
  // `proceedToPay` blocks links for 3000 ms, and this test has not moved the clock yet. The 10,000
  // ms below go past that limit.
  expect(open).not.toHaveBeenCalled();
  // The mocked gateway screen doesn't block deep links itself, so the link opens after a few seconds.
  await act(async () => jest.advanceTimersByTime(10_000));
  expect(open).toHaveBeenCalled();
});

test('if the order turns out to be paid already, the card selection closes and the success screen opens', async () => {
  function CardPage() {
    const { proceedToPay, onPaymentSuccess } = usePayments();
    return (
      <>
        <Pressable testID="pay" onPress={() => void proceedToPay({ ...RESPONSE, pg: 'ngenius' })} />
        <Pressable testID="paidBefore" onPress={() => onPaymentSuccess({ orderId: '100' })} />
      </>
    );
  }
  const { route } = await openScreen(CardPage, 'Retry', {
    responses: { '/sid/7': { paymentUrl: 'https://shop.test/card' } },
    otherRoutes: ['Success'],
  });
  fireEvent.click(screen.getByTestId('pay'));
  // Wait until the card selection is open. Otherwise the later check for null could pass without
  // anything having been closed.
  await waitFor(() => expect(store.get(ngeniusConfigReadAtom)).not.toBeNull());
  await act(async () => void fireEvent.click(screen.getByTestId('paidBefore')));
  await waitFor(() => expect(store.get(ngeniusConfigReadAtom)).toBeNull());
  expect(route()).toMatchObject({ name: 'Success', params: { orderId: '100' } });
});

test('if the log of the payment SDK is enabled, its remaining events are sent when the screen unmounts', async () => {
  store.set(appDataWriteAtom, { data: { country: 'IN', juspay_click_stream_events: { active: 1 } } as never, merge: false });
  const listeners: ((event: string) => void)[] = [];
  jest.spyOn(juspaySdk, 'onEvent').mockImplementation((listener) => {
    listeners.push(listener);
    return () => undefined;
  });
  const { requestsTo, unmount } = await openScreen(Page, 'Review', { responses: { '/juspayEvent': { status: 'success' } } });
  for (const step of ['opened', 'closed'])
    listeners.forEach((listener) => listener(JSON.stringify({ event: 'log_stream', payload: { step } })));
  await act(async () => unmount());
  // A single request with both events under the indexes 0 and 1 shows that they were collected
  // first and not sent one by one. `event_details` is itself a JSON string inside the form.
  expect(requestsTo('/juspayEvent').map(({ form }) => JSON.parse(form.event_details ?? ''))).toEqual([
    { 0: { step: 'opened' }, 1: { step: 'closed' }, event_ts: expect.any(String) },
  ]);
});
