import type { CartItemModel } from '@/core/records/cart';
import { StoreKeys, type StoreKey } from '@/core/records/slot';
import { DeliverySlotsConfigModel, getStoresWithSameSlots } from '@/state/delivery-slots';

import { getDeliveryOptions, getMergedDeliveryOptions, getSlotsToSelect, type DeliverySources } from './delivery-options';

const { STANDARD_STORE: S, EXPRESS_STORE: E, MINI_FACTORY: M, KLVD_STORE: K } = StoreKeys;

let itemCount = 0;
const item = (...stores: StoreKey[]): CartItemModel => {
  itemCount += 1;
  const flags = Object.fromEntries([S, E, M, K].map((key) => [key, stores.includes(key)]));
  return { cart_item_id: String(itemCount), klv_daily_only: stores.includes(K), ...flags } as never;
};
const slots = DeliverySlotsConfigModel({
  slots: '{"1,2030-01-01":"Today : 7:00 am - 9:00 am","2,2030-01-01":"Today : 9:00 am - 11:00 am"}',
  express_slots: '{"e,2030-01-01":"Today : 30 minutes"}',
  mini_factory_slots: '{"m,2030-01-01":"Today : 2 Hours"}',
  klv_daily_slot: '{"k,2030-01-02":"Tomorrow : by 7 AM"}',
  faster_delivery_hide_slots: '{"1,2030-01-01":"Today : 7:00 am - 9:00 am","2,2030-01-01":"Another name"}',
});
const sources = (cart: CartItemModel[], more: Partial<DeliverySources> = {}): DeliverySources => ({
  items: cart,
  expressStores: [E, M],
  preferredExpressStore: null,
  slots,
  checkoutStores: { [E]: { date: '2020-01-05', time: '30 minutes' }, [M]: null, [K]: { time: 'by 7 AM' }, [S]: null },
  ...more,
});
const split = (options: ReturnType<typeof getDeliveryOptions>) => options.splitOptions?.map(({ key, itemCount }) => [key, itemCount]);

test.each([
  ['only a single delivery if the fastest store has all items', [item(S, E), item(S, E)], { common: [E, S], split: undefined }],
  [
    'a choice between a single and a split delivery if only a slower store has all items',
    [item(S, E), item(S), item(S, E, M)],
    {
      common: [S],
      split: [
        [E, 2],
        [S, 1],
      ],
    },
  ],
  [
    'only a split delivery if no store has all items',
    [item(E), item(S)],
    {
      common: undefined,
      split: [
        [E, 1],
        [S, 1],
      ],
    },
  ],
  [
    'a separate delivery for KLV Daily items',
    [item(S, E), item(S), item(K)],
    {
      common: [S],
      split: [
        [E, 1],
        [S, 1],
        [K, 1],
      ],
    },
  ],
  ['only a single delivery if all items are from KLV Daily', [item(K), item(K)], { common: [K], split: undefined }],
])('getDeliveryOptions returns %s', (_, cart, expected) => {
  const options = getDeliveryOptions(sources(cart));
  expect({ common: options.commonOptions?.stores, split: split(options) }).toEqual(expected);
});

test('labels of delivery options show the number of items, and also the time if an express store or KLV Daily has a single slot', () => {
  const { commonOptions, splitOptions } = getDeliveryOptions(sources([item(S, E), item(S), item(K)]));
  expect(commonOptions).toMatchObject({ label: '2 items ', hasSlotSelection: true, klvdShipment: { label: '1 item by 7 AM' } });
  expect(splitOptions?.map(({ label }) => label)).toEqual([
    expect.stringMatching(/^1 item \w+ in 30 minutes$/),
    '1 item ',
    '1 item by 7 AM',
  ]);
});

test('stores with the same slots are shown as one delivery option, but saved as separate ones', () => {
  const same = DeliverySlotsConfigModel({
    slots: '{"1,2030-01-01":"Today : 7:00 am - 9:00 am"}',
    express_slots: '{"e":"x"}',
    mini_factory_slots: '{"e":"x"}',
  });
  expect([...getStoresWithSameSlots(same)]).toEqual([E, M]);
  const cart = [item(E), item(M), item(S)];
  const merged = getMergedDeliveryOptions(sources(cart, { slots: same }));
  expect(split(merged)).toEqual([
    [E, 2],
    [S, 1],
  ]);
  expect(merged.mergedConfig?.split).toEqual({ mergedToStore: E, mergedStores: [M] });
  expect(Object.keys(getDeliveryOptions(sources(cart, { slots: same })).splitOptionsMap ?? {})).toContain(M);
});

test('if an express store delivers a part of the order, the standard slots that the server wants to hide are left out', () => {
  const { splitOptionsMap } = getDeliveryOptions(sources([item(E), item(S)]));
  const names = (option: 'commonOptions' | 'splitOptions') => getSlotsToSelect(slots, [S], option, splitOptionsMap)[0]?.data.length;
  expect([names('commonOptions'), names('splitOptions')]).toEqual([2, 1]);
});

const withoutExpress = DeliverySlotsConfigModel({
  slots: '{"1,2030-01-01":"Today : 7:00 am - 9:00 am"}',
  mini_factory_slots: '{"m,2030-01-01":"Today : 2 Hours"}',
});
test.each([
  [
    'the mini factory at the checkout address delivers, even if the previous location had none',
    [item(M), item(S)],
    [
      [M, 1],
      [S, 1],
    ],
  ],
  ['the express store is not offered as the faster option', [item(S, E), item(S)], undefined],
  [
    'the express store is not preferred to another store with slots',
    [item(E, M), item(S, E)],
    [
      [M, 1],
      [S, 1],
    ],
  ],
  [
    'the express store keeps the items that no other store has',
    [item(E), item(S, E)],
    [
      [E, 1],
      [S, 1],
    ],
  ],
])('delivery options without express slots: %s', (_, cart, expected) => {
  expect(split(getDeliveryOptions(sources(cart, { expressStores: [], preferredExpressStore: E, slots: withoutExpress })))).toEqual(
    expected,
  );
});
