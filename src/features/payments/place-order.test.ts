import { Api } from '@/core/api';
import { store } from '@/core/atoms';
import { markNoResponse } from '@/core/errors';
import type { StoreKey } from '@/core/records/slot';
import type { ShipmentGroups } from '@/features/checkout/shipment-groups';
import { shipmentWriteAtom } from '@/state/shipments';
import {
  clearUnconfirmedOrder,
  isOrderUnconfirmed,
  saveUnconfirmedOrder,
  stopAwaitingResponse,
  acceptedOrderReadAtom,
  acceptedOrderWriteAtom,
} from '@/state/unconfirmed-order';

import { isPreviousOrderAccepted, placeOrder } from './place-order';

jest.mock('@/core/api', () => ({ Api: { get: jest.fn(), post: jest.fn() } }));

const FULL = { products: { item: { item_id: '1', entity_id: '1340', entity_type: 'simple', name: 'Fish', store_id: '1', qty: '1' } } };
const cartIs = (cart: object) => jest.mocked(Api.get).mockResolvedValue(cart);
const place = (amountDue = 240, groups: ShipmentGroups = {}) => placeOrder({ paymentMethod: 'pg', groups, isGiftOrder: false }, amountDue);

test.each([
  ['after the request has timed out', () => Promise.reject(markNoResponse(new Error('Something went wrong'))), 240, true],
  ['with an empty response', async () => ({}), 0, false],
])('detects an order that the server accepts %s', async (_, response, amountDue, isOnline) => {
  cartIs(FULL);
  store.set(acceptedOrderWriteAtom, null);
  jest.mocked(Api.post).mockImplementationOnce(response as typeof Api.post);
  await expect(place(amountDue)).rejects.toThrow('Something went wrong');
  expect(store.get(acceptedOrderReadAtom)).toBeNull();
  cartIs({});
  expect(await isPreviousOrderAccepted()).toBe(true);
  expect(store.get(acceptedOrderReadAtom)).toEqual({ isOnline });
});

test.each([
  ['counts as rejected if the cart still contains the items', async () => FULL, false],
  ["may still have been accepted if the cart can't be loaded", () => Promise.reject(new Error('lost')), true],
])('an order with an error response %s', async (_, getCart, isWaitedFor) => {
  jest.mocked(Api.get).mockImplementation(getCart as typeof Api.get);
  jest.mocked(Api.post).mockRejectedValueOnce(new Error('Oops! Some products are not available.'));
  await expect(place()).rejects.toThrow('not available');
  expect(isOrderUnconfirmed()).toBe(isWaitedFor);
});

test.each([
  ['an order with only express products has the slot of the main store in its `slot` field', 'express', 's7'],
  ['an order with only KLV Daily products has the slot of KLV Daily in its `slot` field', 'klv_daily', 'k6'],
] as const)('%s', async (_, key, slot) => {
  const inSlot = (value: string, name: StoreKey) => ({ products: [], slot: { name: value, value, store: name } });
  store.set(shipmentWriteAtom, {
    standard: inSlot('s7', 'standard_store'),
    express: inSlot('e', 'express_store'),
    klv_daily: inSlot('k6', 'klvd_store'),
  });
  jest.mocked(Api.post).mockResolvedValueOnce({ url: 'https://shop.test/checkout/onepage/success/order/7/' });
  await place(240, { [key]: { time: '', data: [{ entity_id: '1601', name: 'Milk' }] } });
  const { postData } = jest.mocked(Api.post).mock.lastCall?.[0] ?? {};
  expect(postData).toMatchObject({ slot, delivery_options: expect.stringContaining('{"standard":{"products":[],"slot":{"name":"s7"') });
});

test('detects that the server has accepted an order, even if another window deletes the stored order during the check', async () => {
  store.set(acceptedOrderWriteAtom, null);
  saveUnconfirmedOrder({ isOnline: false });
  stopAwaitingResponse();
  jest.mocked(Api.get).mockImplementation(async () => {
    clearUnconfirmedOrder();
    return {};
  });
  expect(await isPreviousOrderAccepted()).toBe(true);
  expect(store.get(acceptedOrderReadAtom)).toEqual({ isOnline: false });
});
