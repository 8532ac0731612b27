/*
 * Calls the analytics services in a build with tracking disabled, then checks two records: the
 * event log on `window` for the SDKs and the mocked `Api.post` for Tarvik.
 */
import { Api } from '@/core/api';
import type { ProductModel } from '@/core/records/product';

import { AdjustService } from './adjust';
import { Analytics } from './analytics';
import { MoEngage } from './moengage';

jest.mock('@/core/api', () => ({ Api: { post: jest.fn(async () => ({})) } }));
// Only the flag is replaced, and other settings keep their real values.
jest.mock('@/core/env-config', () => {
  const actual = jest.requireActual('@/core/env-config');
  return { ...actual, EnvConfig: { ...actual.EnvConfig, DISABLE_TRACKING: true } };
});

test('with tracking disabled, the SDKs receive no events, but Tarvik does', async () => {
  const product = { entity_id: '245' } as ProductModel;
  MoEngage.initialize();
  AdjustService.initialize();
  Analytics.setUser({ user: { id: 9 } });
  Analytics.setAppVersion({ appVersion: '7.4.1', codePushVersion: '0' });
  Analytics.trackPurchase({ orders: [{ order_id: 'K1' }] });
  Analytics.trackProductShare({ product, city: 'Chennai' });
  Analytics.onboarding.map.trackMapDrag();
  // The Tarvik request is posted only after an awaited version lookup, so `Api.post` has not been
  // called yet when `trackMapDrag` returns.
  await new Promise((resolve) => setTimeout(resolve, 5));

  const log = window.__KELVARO_EVENTS__ ?? [];
  expect(log.map(({ sink, name }) => `${sink} ${name}`)).toEqual([
    'attribution start',
    'attribution addGlobalCallbackParameter',
    'attribution addGlobalCallbackParameter',
  ]);
  expect(log[0]).toMatchObject({ payload: 'sandbox' });
  // Comparing the whole list of calls also makes the test fail if another event reaches Tarvik.
  expect(jest.mocked(Api.post).mock.calls).toEqual([
    [expect.objectContaining({ postData: expect.objectContaining({ eventName: 'address_map_drag' }) })],
  ]);
});
