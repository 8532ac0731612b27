import { mockServer } from '#test/mock-server';
import { store } from '@/core/atoms';
import { runMutation } from '@/state/query-client';
import { riderLocationReadAtom } from '@/state/rider-location';

import { getRiderLocationMutation } from './rider-location';

test.each([
  ['no rider and no position before a rider is assigned', { location: { latitude: 0, longitude: 0 }, rider: {} }, {}],
  [
    'the assigned rider and the position',
    { location: { latitude: '12.9', longitude: 77.6 }, rider: { title: 'Manu' } },
    { location: { latitude: 12.9, longitude: 77.6 }, rider: { title: 'Manu' } },
  ],
])('getRiderLocationMutation stores %s', async (_, data, known) => {
  mockServer({ '/order-tracking/100007001/location': { data } });
  await runMutation(getRiderLocationMutation, { orderId: '100007001', screenName: 'OrderTrackScreen' });
  expect(store.get(riderLocationReadAtom)).toEqual({ 100007001: { data: known } });
});
