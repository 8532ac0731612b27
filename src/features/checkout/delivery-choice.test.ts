import type { CartItemModel } from '@/core/records/cart';
import { StoreKeys, type StoreKey } from '@/core/records/slot';
import { DeliverySlotsConfigModel, type DeliverySlotsConfig } from '@/state/delivery-slots';

import { _missingSlotSelection, selectSlot, getInitialChoice, getShipments, reconcileChoice } from './delivery-choice';
import { getDeliveryOptions, getMergedDeliveryOptions } from './delivery-options';
import type { Delivery } from './delivery-sources';

const { STANDARD_STORE: S, EXPRESS_STORE: E, MINI_FACTORY: M, KLVD_STORE: K } = StoreKeys;

let itemCount = 0;
const item = (...stores: StoreKey[]): CartItemModel => {
  itemCount += 1;
  const flags = Object.fromEntries([S, E, M, K].map((key) => [key, stores.includes(key)]));
  return { cart_item_id: String(itemCount), klv_daily_only: stores.includes(K), ...flags } as never;
};
const [seven, nine] = ['"s7,2030-01-01":"Today : 7:00 am - 9:00 am"', '"s9,2030-01-01":"Today : 9:00 am - 11:00 am"'];
const response = {
  slots: `{${seven},${nine}}`,
  express_slots: '{"e,2030-01-01":"Today : 30 minutes"}',
  mini_factory_slots: '{"m,2030-01-01":"Today : 2 Hours"}',
  klv_daily_slot: '{"k6,2030-01-02":"Tomorrow : by 6 AM","k7,2030-01-02":"Tomorrow : by 7 AM"}',
};

function deliver(
  cart: CartItemModel[],
  config: DeliverySlotsConfig = DeliverySlotsConfigModel(response),
  preferred: typeof E | typeof M | null = null,
): Delivery {
  const sources = { items: cart, expressStores: [E, M], preferredExpressStore: preferred, slots: config, checkoutStores: null };
  return { options: getDeliveryOptions(sources), merged: getMergedDeliveryOptions(sources), config };
}

test('an express slot is preselected if it is the only slot, but a slot of the main store only if it is the default slot', () => {
  expect(getInitialChoice(deliver([item(E)])).slots.common?.value).toBe('e,2030-01-01');
  expect(getInitialChoice(deliver([item(S)])).slots.common).toBeUndefined();
  const proposed = DeliverySlotsConfigModel({ ...response, default_slot: 's9,2030-01-01' });
  const choice = getInitialChoice(deliver([item(S)], proposed));
  expect(choice.slots.common?.value).toBe('s9,2030-01-01');
  // If nothing has changed on the server, the selection stays the same.
  const selected = { ...choice, slots: { ...choice.slots, common: proposed.slots[S][0] } };
  expect(reconcileChoice(selected, deliver([item(S)], proposed))).toEqual(selected);
});

test('an expired slot is deselected, and slots that still exist stay selected', () => {
  const cart = [item(E), item(S), item(K)];
  const delivery = deliver(cart);
  const [standard, daily] = [delivery.config.slots[S][0], delivery.config.slots[K][1]];
  const choice = [standard, daily].reduce((chosen, slot) => (slot ? selectSlot(chosen, slot) : chosen), getInitialChoice(delivery));
  expect(_missingSlotSelection(choice, delivery)).toBe(false);

  const later = deliver(cart, DeliverySlotsConfigModel({ ...response, slots: `{${nine}}` }));
  const updated = reconcileChoice(choice, later);
  expect(updated.slots.split).toEqual({ [K]: daily });
  expect(_missingSlotSelection(updated, later)).toBe(true);
  // After midnight, the same slot has another name.
  const nextDay = deliver(
    cart,
    DeliverySlotsConfigModel({ ...response, klv_daily_slot: response.klv_daily_slot.replaceAll('Tomorrow', 'Today') }),
  );
  expect(reconcileChoice(choice, nextDay).slots.split[K]?.name).toBe('Today : by 7 AM');
  // An express slot such as "30 minutes" stays selected: after midnight, only the date in its key changes.
  const expressSlot = delivery.config.slots[E][0];
  const expressOrStandard = deliver([item(E, S)]);
  const expressChoice = expressSlot && selectSlot(getInitialChoice(expressOrStandard), expressSlot);
  const nextDayResponse = { ...response, default_slot: 's9,2030-01-01', express_slots: response.express_slots.replace('01-01', '01-02') };
  expect(
    expressChoice && reconcileChoice(expressChoice, deliver([item(E, S)], DeliverySlotsConfigModel(nextDayResponse))).slots.common?.value,
  ).toBe('e,2030-01-02');
  // If the cart can no longer be split into several deliveries, the single delivery is selected instead.
  expect(reconcileChoice(choice, deliver([item(S)])).option).toBe('commonOptions');
});

test('with separate deliveries, getShipments() uses the first slot of a store that has no selected slot', () => {
  const delivery = deliver([item(E), item(S), item(K)]);
  const slot = delivery.config.slots[K][1];
  const shipments = getShipments({ option: 'splitOptions', slots: { split: { [K]: slot } } }, delivery, false);
  expect(shipments.klv_daily?.slot).toEqual(slot);
  expect(shipments.standard).toMatchObject({ products: [{}], slot: { value: 's7,2030-01-01' } });
  expect(shipments.express?.slot?.value).toBe('e,2030-01-01');
});

test('if the main store delivers only KLV Daily items, the empty standard shipment gets their slot', () => {
  const delivery = deliver([{ ...item(S), klv_daily_only: true }]);
  const slot = delivery.config.slots[S][1];
  const shipments = getShipments({ option: 'commonOptions', slots: { common: slot, split: {} } }, delivery, false);
  expect(shipments).toEqual({ klv_daily: { products: [{ item_id: String(itemCount) }], slot }, standard: { products: [], slot } });
});

test('every item of a random cart is in exactly one shipment', () => {
  let seed = 7;
  const random = (below: number) => (seed = (seed * 48271) % 2147483647) % below;
  const same = DeliverySlotsConfigModel({ ...response, mini_factory_slots: response.express_slots });
  for (let round = 0; round < 500; round += 1) {
    const cart = Array.from({ length: 1 + random(8) }, () => {
      const stores = [S, E, M].filter(() => random(2));
      return random(5) ? item(...(stores.length ? stores : [S])) : item(K);
    });
    const delivery = deliver(cart, random(2) ? same : undefined, [null, E, M][random(3)] ?? null);
    const { options, config } = delivery;
    const common = (options.commonOptions?.stores ?? []).map((store) => ({
      option: 'commonOptions' as const,
      slots: { common: config.slots[store][0], split: {} },
    }));
    const split = options.splitOptions ? [{ option: 'splitOptions' as const, slots: { split: {} } }] : [];
    expect([...common, ...split].length).toBeGreaterThan(0);
    for (const choice of [...common, ...split]) {
      const shipments = getShipments(choice, delivery, random(2) === 1);
      const shipped = Object.values(shipments).flatMap(({ products }) => products.map(({ item_id }) => Number(item_id)));
      expect(shipped.sort((a, b) => a - b)).toEqual(cart.map(({ cart_item_id }) => Number(cart_item_id)));
    }
  }
});

test('stores that are merged after their slots were selected share one slot', () => {
  const cart = [item(E), item(S)];
  const at = (express_slots: string) => deliver(cart, DeliverySlotsConfigModel({ ...response, express_slots }));
  const before = at(`{${seven},${nine},"e,2030-01-01":"Today : 30 minutes"}`);
  const chosen = [before.config.slots[E][1], before.config.slots[S][0]].reduce(
    (choice, slot) => (slot ? selectSlot(choice, slot) : choice),
    getInitialChoice(before),
  );
  const after = at(`{${seven},${nine}}`);
  const { express, standard } = getShipments(reconcileChoice(chosen, after), after, false);
  expect([express?.slot?.value, standard?.slot?.value]).toEqual(['s9,2030-01-01', 's9,2030-01-01']);
});

test('if there are two pairs of stores with identical slots, the pairs are not merged into one delivery', () => {
  const twoPairs = DeliverySlotsConfigModel({ ...response, mini_factory_slots: response.express_slots, klv_daily_slot: response.slots });
  const delivery = deliver([item(E), item(S)], twoPairs);
  expect(delivery.merged.splitOptions?.map(({ key }) => key)).toEqual([E, S]);
  const { express, standard } = getShipments({ option: 'splitOptions', slots: { split: {} } }, delivery, false);
  expect([express?.slot?.value, standard?.slot?.value]).toEqual(['e,2030-01-01', 's7,2030-01-01']);
});
