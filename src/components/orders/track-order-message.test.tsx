import { act, cleanup, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { activeOrdersWriteAtom } from '@/state/active-orders';
import { appDataWriteAtom } from '@/state/app-init';
import { globalErrorReadAtom } from '@/state/global-error';
import { riderLocationWriteAtom } from '@/state/rider-location';

import { TrackOrderMessage } from './track-order-message';

const live = { entity_id: '7', number: '100007', status: 'complete', can_show_eta_in_home: true };
const eta = { etaInMinutes: 9 };

interface MessageOptions {
  rider?: object;
  order?: object;
  config?: object;
  response?: unknown;
}

async function renderMessage({
  rider = {},
  order = {},
  config = { enabled: 1 },
  response = { data: { message: 'On the way', ...rider } },
}: MessageOptions) {
  store.set(riderLocationWriteAtom, {});
  store.set(appDataWriteAtom, { data: { country: 'IN', home_delivery_eta: config }, merge: false });
  store.set(activeOrdersWriteAtom, [{ ...live, ...order }]);
  return openScreen(TrackOrderMessage, 'Terms', {
    responses: { '/100007/location': response, '/activeorders': { active_orders: [live] } },
  });
}
const getMessage = () => screen.queryByTestId('trackOrderMessage')?.textContent;

afterEach(() => {
  cleanup();
  jest.useRealTimers();
});

test.each([
  ['the remaining minutes', { rider: { eta } }, /^9 mins On the way/],
  ['the short message rather than the long one', { rider: { eta, shortMessage: 'Soon' } }, /^9 mins Soon/],
  ['no minutes once 0 minutes remain', { rider: { eta: { etaInMinutes: 0 } } }, /^On the way/],
  ['that the order was delivered', { rider: { deliveryStatus: 'delivered' } }, /^Your order has been delivered/],
  ['a "TRACK" button if the order has no `can_show_eta_in_home`', { order: { can_show_eta_in_home: undefined } }, /^TRACK/],
])('the message for the active order shows %s', async (_, given, text) => {
  await renderMessage(given);
  expect(getMessage()).toMatch(text);
});

test.each([
  ['its estimated delivery time is empty', { rider: { eta: {} } }],
  ['estimated delivery times are switched off in the configuration', { rider: { eta }, config: { enabled: 0 } }],
])('an order on its way with `can_show_eta_in_home` has no message while %s', async (_, given) => {
  await renderMessage(given);
  expect(getMessage()).toBeUndefined();
});

test.each([
  ['at the configured interval', 30_000, 4],
  ['every two minutes without a configured interval', undefined, 1],
  ['every two minutes if the configured interval is invalid', -1, 1],
])("the rider's location is fetched %s", async (_, polling_frequency, times) => {
  jest.useFakeTimers();
  const { requestsTo } = await renderMessage({ rider: { eta }, config: { enabled: 1, polling_frequency } });
  expect(requestsTo('/location')).toHaveLength(1);
  await act(() => jest.advanceTimersByTimeAsync(120_000));
  expect(requestsTo('/location')).toHaveLength(1 + times);
});

test.each([
  ['refetches the active orders at most once a minute after error responses', { status: 'error' }, 2],
  ['continues at the usual interval if a request gets no response', new TypeError('Failed to fetch'), 0],
  ['does not refetch the active orders after an empty response', {}, 0],
])("polling the rider's location %s", async (_, response, times) => {
  jest.useFakeTimers();
  const { requestsTo } = await renderMessage({ response, config: { enabled: 1, polling_frequency: 10_000 } });
  await act(() => jest.advanceTimersByTimeAsync(110_000));
  expect(requestsTo('/location')).toHaveLength(12);
  expect(requestsTo('/activeorders')).toHaveLength(times);
  expect(store.get(globalErrorReadAtom)).toBeNull();
});
