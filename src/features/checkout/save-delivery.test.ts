import { mockServer } from '#test/mock-server';
import { StoreKeys } from '@/core/records/slot';
import { runMutation } from '@/state/query-client';
import type { Shipments } from '@/state/shipments';

import { saveDeliveryOptionsMutation } from './save-delivery';

const slot = { name: 'Today : 30 minutes', value: 'e1,2030-01-01', store: StoreKeys.EXPRESS_STORE };
const shipment: Shipments = { standard: { products: [{ item_id: '1' }] }, express: { products: [{ item_id: '2' }], slot } };
const method = (code: string, price: string, hubs?: object) => ({ rates: { rate: { '@attributes': { code, price }, hub_list: hubs } } });

async function save(given: unknown, shipments = shipment) {
  const server = mockServer({ '/shippingMethods': { method: given } });
  await runMutation(saveDeliveryOptionsMutation, { shipment: shipments });
  return {
    options: server.requestsTo('/saveDeliveryOptions')[0]?.form.options,
    shipping: server.requestsTo('/saveShippingMethod').map(({ form }) => form),
  };
}

test('the products and the slot of each shipment are sent to the server', async () => {
  const { options } = await save([]);
  expect(JSON.parse(options ?? '')).toEqual({
    standard: { products: [{ item_id: '1' }], slot: '' },
    express: { products: [{ item_id: '2' }], slot: 'e1,2030-01-01' },
  });
});

test.each([
  ['the cheapest shipping method', [method('fast', '90'), method('slow', '40'), method('other', '40')], 'slow'],
  ['the only shipping method', method('flat', '40'), 'flat'],
  [
    'no shipping method if there is only a custom price and a pickup without hubs',
    [method('customshipprice_customshipprice', '0'), method('hub_pickup_hub_pickup', '0', {})],
    undefined,
  ],
  [
    'pickup as the cheapest shipping method if there is a hub',
    [method('flat', '40'), method('hub_pickup_hub_pickup', '0', { 1: 'Hub' })],
    'hub_pickup_hub_pickup',
  ],
  ['a shipping method with a valid price rather than one without', [method('odd', 'free'), method('flat', '40')], 'flat'],
])('saveDeliveryOptionsMutation selects %s', async (_, given, code) => {
  expect((await save(given)).shipping).toEqual(code ? [{ shipping_method: code, multi_ship: '1' }] : []);
});

test('an order without standard items is not a multi-shipment', async () => {
  const { shipping } = await save(method('flat', '40'), { ...shipment, standard: { products: [], slot } });
  expect(shipping[0]?.multi_ship).toBe('0');
});
