import { act, cleanup, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/cells';
import { activeOrdersWriteAtom } from '@/state/active-orders';
import { appDataWriteAtom } from '@/state/app-init';
import { riderLocationWriteAtom } from '@/state/rider-location';

import { TrackOrderMessage } from './track-order-message';

const live = { entity_id: '7', number: '100007', status: 'complete', can_show_eta_in_home: true };
const eta = { etaInMinutes: 9 };

async function follow({ rider = {}, order = {}, config = { enabled: 1 } }: { rider?: object; order?: object; config?: object }) {
  store.set(riderLocationWriteAtom, {});
  store.set(appDataWriteAtom, { data: { country: 'IN', home_delivery_eta: config }, merge: false });
  store.set(activeOrdersWriteAtom, [{ ...live, ...order }]);
  return openScreen(TrackOrderMessage, 'Terms', { answers: { '/100007/location': { data: { message: 'On the way', ...rider } } } });
}
const strip = () => screen.queryByTestId('trackOrderMessage')?.textContent;

afterEach(() => {
  cleanup();
  jest.useRealTimers();
});

test.each([
  ['the minutes left', { rider: { eta } }, /^9 minsOn the way/],
  ['the short message first', { rider: { eta, shortMessage: 'Soon' } }, /^9 minsSoon/],
  ['no minutes at the door', { rider: { eta: { etaInMinutes: 0 } } }, /^On the way/],
  ['that it was delivered', { rider: { deliveryStatus: 'delivered' } }, /^Your order has been delivered/],
  ['the plain status of an order without an estimate', { order: { can_show_eta_in_home: undefined } }, /^TRACK/],
])('an order on its way shows %s', async (_, given, text) => {
  await follow(given);
  expect(strip()).toMatch(text);
});

test.each([
  ['the estimate is empty', { rider: { eta: {} } }],
  ['the shop shows no estimates', { rider: { eta }, config: { enabled: 0 } }],
])('nothing is shown while %s', async (_, given) => {
  await follow(given);
  expect(strip()).toBeUndefined();
});

test.each([
  ['as often as the shop says', 30_000, 4],
  ['every two minutes without a word of it', undefined, 1],
  ['no more often for a senseless period', -1, 1],
])('the rider is asked for %s', async (_, polling_frequency, times) => {
  jest.useFakeTimers();
  const { asked } = await follow({ rider: { eta }, config: { enabled: 1, polling_frequency } });
  expect(asked('/location')).toHaveLength(1);
  await act(() => jest.advanceTimersByTimeAsync(120_000));
  expect(asked('/location')).toHaveLength(1 + times);
});
