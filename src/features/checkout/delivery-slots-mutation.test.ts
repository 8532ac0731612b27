import { mockServer } from '#test/mock-server';
import { store } from '@/core/atoms';
import { saveCheckoutAddressIdToStorage } from '@/core/storage';
import { appDataWriteAtom } from '@/state/app-init';
import { runMutation } from '@/state/query-client';
import {
  areSlotsLoaded,
  deliveryNoticeReadAtom,
  deliverySlotConfigReadAtom,
  klvdCheckoutErrorReadAtom,
  replaceSlots,
} from '@/state/delivery-slots';

import { getDeliverySlotsMutation } from './delivery-slots-mutation';

const listed = (value: string) => ({ slots: JSON.stringify({ [value]: 'Today : 7:00 am - 9:00 am' }) });
const fetchSlots = () => runMutation(getDeliverySlotsMutation);
const values = () => store.get(deliverySlotConfigReadAtom).slots.standard_store.map(({ value }) => value);

test('slots that were requested for another address are ignored', async () => {
  let respondToFirst: (response: object) => void = () => undefined;
  const responses = [new Promise((resolve) => (respondToFirst = resolve)), listed('of the new one')];
  mockServer({ '/getDeliverySlots': () => responses.shift() });
  const slots = fetchSlots();
  await new Promise((resolve) => setTimeout(resolve));
  saveCheckoutAddressIdToStorage('502');
  respondToFirst(listed('of the previous address'));
  await slots;
  expect(values()).toEqual(['of the new one']);
});

test('after a KLV Daily error, the cart is refetched, and the error stays until the next response without an error', async () => {
  const server = mockServer({ '/getDeliverySlots': { ...listed('1'), klvd_error: 'No milk today', notice: ' ' } });
  await fetchSlots();
  expect([store.get(klvdCheckoutErrorReadAtom), store.get(deliveryNoticeReadAtom)]).toEqual(['No milk today', null]);
  expect(server.requestsTo('/xmlconnect/cart')).toHaveLength(1);
  server.respondWith({ '/getDeliverySlots': listed('1') });
  await fetchSlots();
  expect(store.get(klvdCheckoutErrorReadAtom)).toBeNull();
});

test('slots count as not loaded after an invalid or empty response, and on the next day', async () => {
  const server = mockServer({ '/getDeliverySlots': listed('1') });
  await fetchSlots();
  expect(areSlotsLoaded()).toBe(true);
  replaceSlots({ slots: 'invalid' });
  expect([values(), areSlotsLoaded()]).toEqual([[], false]);
  server.respondWith({ '/getDeliverySlots': { slots: '{}' } });
  await fetchSlots();
  expect(areSlotsLoaded()).toBe(false);
  server.respondWith({ '/getDeliverySlots': listed('1') });
  await fetchSlots();
  jest.useFakeTimers({ now: Date.now() + 24 * 3_600_000 });
  expect(areSlotsLoaded()).toBe(false);
  jest.useRealTimers();
});

test("slots expire at midnight in the store's country, even if the device is in another time zone", async () => {
  store.set(appDataWriteAtom, { data: { country: 'IN' }, merge: false });
  mockServer({ '/getDeliverySlots': listed('1') });
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.UTC(2026, 11, 22, 18, 29));
  await fetchSlots();
  expect(areSlotsLoaded()).toBe(true);
  clock.mockReturnValue(Date.UTC(2026, 11, 22, 18, 30));
  expect(areSlotsLoaded()).toBe(false);
  clock.mockRestore();
});
