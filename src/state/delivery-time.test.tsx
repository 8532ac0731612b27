import { act, renderHook } from '@testing-library/react';

import { store } from '@/core/atoms';
import type { AppInitData } from '@/core/records/app-init';
import type { CartItemModel } from '@/core/records/cart';
import type { ExpressStoreConfig } from '@/core/records/slot';

import { appDataWriteAtom } from './app-init';
import {
  getDeliveryTimeToRemember,
  klvDailyWriteAtom,
  useDeliveryTimeForCartItem,
  useExpressCloseAlertText,
  useFactoryExpressInfo,
  useGetDeliveryTimeFn,
} from './delivery-time';
import { factoryStandardSlotInfoWriteAtom, standardSlotInfoWriteAtom } from './store-slots';
import {
  expressWriteAtom,
  miniFactoryWriteAtom,
  refreshOpenStores,
  sortedExpressIdsWriteAtom,
  useExpressStoreDeliveryTimeMessage,
  useGetSmallestSlotStoreInfo,
} from './stores';

const createExpressStore = (fields: Partial<ExpressStoreConfig> = {}) =>
  ({
    store_id: '21',
    active: 1,
    date: '2026-12-22',
    delivery: '30 mins',
    end_time: '22,0',
    notice_before_min: 15,
    slot_eta: 12,
    ...fields,
  }) as ExpressStoreConfig;
const slot = (fields = {}) => ({
  cutoff: '2026-12-22 20:00:00',
  start_time: '2026-12-23 07:00:00',
  slot_string: '7 AM - 9 AM',
  slot_string_short: '7 AM - 9 AM',
  ...fields,
});

const configure = (data: Partial<AppInitData> = {}) =>
  store.set(appDataWriteAtom, { data: { country: 'IN', store_id: '1', ...data }, merge: false });

// 15:30 in India.
const NOW = new Date('2026-12-22T10:00:00Z');
beforeEach(() => {
  jest.useFakeTimers({ now: NOW });
  configure();
  store.set(expressWriteAtom, { store: createExpressStore() });
  store.set(miniFactoryWriteAtom, { store: createExpressStore({ store_id: '31', delivery: '90 mins' }) });
  store.set(sortedExpressIdsWriteAtom, ['21', '31']);
  store.set(standardSlotInfoWriteAtom, slot());
  store.set(factoryStandardSlotInfoWriteAtom, null);
  store.set(klvDailyWriteAtom, { active: 1, delivery: 'Tomorrow 7 AM' });
});
afterEach(() => jest.useRealTimers());

function getTime(product: { is_klvd?: boolean; availabilities: string[] }) {
  const { result, unmount } = renderHook(() => useGetDeliveryTimeFn()(product));
  unmount();
  return result.current;
}
const everywhere = { availabilities: ['1', '21', '31'] };

test('uses the delivery time of the fastest open store that has the product', () => {
  expect(getTime(everywhere)).toBe('Today 30 mins');
  expect(getTime({ availabilities: ['1', '31'] })).toBe('Today 90 mins');
  expect(getTime({ availabilities: ['1'] })).toBe('Tomorrow Morning');
  expect(getTime({ availabilities: ['7'] })).toBeUndefined();
  store.set(expressWriteAtom, { store: createExpressStore({ end_time: '15,0' }) });
  expect(getTime(everywhere)).toBe('Today 90 mins');
});

test('an express store is open until its closing time on the day of the response, in the time zone of its country', () => {
  const { result } = renderHook(() => [useExpressStoreDeliveryTimeMessage()?.text, useGetSmallestSlotStoreInfo()?.slot_eta]);
  const at = (time: string) => {
    jest.setSystemTime(new Date(time));
    act(refreshOpenStores);
    return [getTime(everywhere), ...result.current];
  };
  const open = ['Today 30 mins', 'Today', 12];
  const closed = ['Tomorrow Morning', undefined, undefined];
  expect(at('2026-12-22T21:59:59+05:30')).toEqual(open);
  expect(at('2026-12-22T22:00:00+05:30')).toEqual(closed);
  expect(at('2026-12-23T00:30:00+05:30')).toEqual(closed);
  expect(at('2026-12-22T15:30:00+05:30')).toEqual(open);

  act(() => {
    configure({ country: 'AE' });
    store.set(expressWriteAtom, { store: createExpressStore() });
  });
  expect(at('2026-12-22T21:59:59+04:00')).toEqual(open);
  expect(at('2026-12-22T22:00:00+04:00')).toEqual(closed);
});

test('a closed express store shows its next delivery time in the text "Get it…", but not on its products', () => {
  jest.setSystemTime(new Date('2026-12-22T23:00:00+05:30'));
  store.set(expressWriteAtom, { store: createExpressStore({ date: '2026-12-23', delivery: '2 PM - 4 PM' }) });
  expect(getTime({ availabilities: ['1', '21'] })).toBe('Tomorrow Morning');
  expect(renderHook(useExpressStoreDeliveryTimeMessage).result.current).toMatchObject({ suffix: '( 2 PM - 4 PM )' });
});

test('the text "Get it…" ignores express stores with scheduled slots', () => {
  store.set(expressWriteAtom, { store: createExpressStore({ use_scheduled_delivery_slot: 1 }) });
  expect(renderHook(useExpressStoreDeliveryTimeMessage).result.current).toMatchObject({ suffix: '( 90 mins )' });
});

test('returns the current delivery time even if it changed after the product card rendered', () => {
  const { result } = renderHook(() => useGetDeliveryTimeFn());
  const getDeliveryTime = result.current;
  act(() => {
    store.set(expressWriteAtom, { store: createExpressStore({ delivery: '45 mins' }) });
    store.set(klvDailyWriteAtom, { active: 1, delivery: 'Friday 9 AM' });
  });
  expect(getDeliveryTime(everywhere as never)).toBe('Today 45 mins');
  expect(getDeliveryTime({ is_klvd: true, availabilities: [] } as never)).toBe('Friday 9 AM');
});

test('KLV Daily products show no delivery time if the app already shows the same slot of the main store', () => {
  const daily = { is_klvd: true, availabilities: ['1'] };
  expect(getTime(daily)).toBe('Tomorrow 7 AM');
  configure({ klv_daily_store_info: { use_standard_slot: 1 } });
  store.set(klvDailyWriteAtom, { active: 1, use_standard_slot: 1 });
  store.set(standardSlotInfoWriteAtom, slot({ start_time: '2026-12-22 18:00:00', slot_string_short: '6 PM - 8 PM' }));
  expect(getTime(daily)).toBe('Today 6 PM - 8 PM');
  store.set(expressWriteAtom, { store: null });
  store.set(miniFactoryWriteAtom, { store: null });
  expect(getTime(daily)).toBeUndefined();
});

test('updates the cut-off time of a slot when the server sends a different one', () => {
  store.set(expressWriteAtom, { store: null });
  store.set(miniFactoryWriteAtom, { store: null });
  const today = (cutoff: string) => store.set(standardSlotInfoWriteAtom, slot({ start_time: '2026-12-22 18:00:00', cutoff }));
  today('2026-12-22 16:00:00');
  const { result } = renderHook(useFactoryExpressInfo);
  const previous = result.current?.cutoff;
  act(() => today('2026-12-22 17:00:00'));
  expect([previous, result.current?.cutoff]).toEqual(['4:00 PM', '5:00 PM']);
  act(() => today('2026-12-21 20:00:00'));
  expect(result.current).toBeNull();
});

test('the delivery time of a cart item depends on the stores that can deliver it', () => {
  const getTimes = (flags: Partial<CartItemModel>) => {
    const cartItem = flags as CartItemModel;
    const { result, unmount } = renderHook(() => useDeliveryTimeForCartItem(cartItem));
    unmount();
    return [result.current, getDeliveryTimeToRemember(cartItem)];
  };
  expect(getTimes({ express_store: true, standard_store: true })).toEqual(['Today 30 mins', 'Today 30 mins']);
  expect(getTimes({ standard_store: true })).toEqual(['Tomorrow Morning', 'Tomorrow Morning']);
  expect(getTimes({ klv_daily_only: true })).toEqual(['Tomorrow 7 AM', '']);
  store.set(miniFactoryWriteAtom, { store: createExpressStore({ store_id: '31', end_time: '15,0' }) });
  store.set(factoryStandardSlotInfoWriteAtom, { isMiniFactoryAsFactory: true, slotInfo: slot({ slot_string_short: '6 PM - 8 PM' }) });
  expect(getTimes({ mini_factory: true })).toEqual(['Tomorrow 6 PM - 8 PM', '']);
});

test.each([
  ['not announced while 16 minutes remain, if 15 are configured', '21:44', 15, undefined],
  ['announced once less than 16 minutes remain, if 15 are configured', '21:44:01', 15, 'Order before 10:00 PM for 30 mins delivery'],
  ['not announced in the last minute if no notice time is configured', '21:59:30', undefined, undefined],
])('the closing time of an express store is %s', (_when, time, notice, text) => {
  jest.setSystemTime(new Date(`2026-12-22T${time.length === 5 ? `${time}:00` : time}+05:30`));
  store.set(expressWriteAtom, { store: createExpressStore({ notice_before_min: notice }) });
  expect(renderHook(() => useExpressCloseAlertText(everywhere as never, false)).result.current).toBe(text);
  expect(renderHook(() => useExpressCloseAlertText(everywhere as never, true)).result.current).toBeUndefined();
});
