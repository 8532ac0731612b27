import { isWithinReach } from '../address-book';
import { isGoods, linesOf, type PricedLine } from '../cart-lines';
import { customerOf } from '../customer-record';
import { cityOf, storesOf } from '../delivery-place';
import { priceText } from '../money';
import { heldSlots, openSlots } from '../open-slots';
import { InvalidRequest, formOf, queryOf, ErrorResponse } from '../requests';
import { sessionOf, type Session, type ShopApp, type ShopContext } from '../session';
import { availableAt } from '../shelf';
import type { Delivery } from '../shopper';
import type { Slot } from '../slots';
import { billOf } from './bill';

const OK = { status: 'success' };
const DELIVERIES: Delivery[] = ['standard', 'express', 'mini_factory', 'klv_daily'];
export const SLOT_GONE = 'Selected slot is not available';

/** Returns a JSON object with the slot names by slot value, or undefined if there are no slots. */
const listed = (slots: Slot[]) =>
  slots.length ? JSON.stringify(Object.fromEntries(slots.map(({ value, name }) => [value, name]))) : undefined;

/**
 * Returns the first slot of the fastest store that has the whole cart, or else of the main store. Products of the daily
 * store are ignored if that store has slots of its own.
 */
function soonestSlot(session: Session): Slot | undefined {
  const stores = storesOf(session);
  const open = openSlots(session);
  const { dailyInStandardSlot } = cityOf(session);
  const goods = linesOf(session).filter((line) => isGoods(line) && (dailyInStandardSlot || !line.item.daily));
  const quick = (['express', 'miniFactory'] as const).find(
    (store) => goods.length && open[store].length && goods.every(({ item }) => availableAt(item, [stores[store] ?? '']).length),
  );
  return open[quick ?? 'standard'][0];
}

/** Returns the available slots in the format of the API. The error response for an order whose slot is gone contains them too. */
export function slotAnswer(session: Session) {
  const { standard, express, miniFactory, dailyEssentials } = openSlots(session);
  // Stores that deliver together have the same slots, so the app shows them as one delivery. If the daily store has its
  // own slots, the response contains only the next one.
  const daily = cityOf(session).dailyInStandardSlot ? dailyEssentials : dailyEssentials.slice(0, 1);
  return {
    slots: listed(standard),
    express_slots: listed(express),
    mini_factory_slots: listed(miniFactory),
    klv_daily_slot: listed(daily),
    default_slot: soonestSlot(session)?.value,
  };
}

/** Returns the slots that a delivery may use. The daily store can also deliver in the slots of the main store and the mini factory. */
export function slotsFor(session: Session, delivery: Delivery): Slot[] {
  const { standard, express, miniFactory, dailyEssentials } = heldSlots(session);
  if (delivery === 'express') return express;
  if (delivery === 'mini_factory') return miniFactory;
  return delivery === 'klv_daily' ? [...dailyEssentials, ...standard, ...miniFactory] : standard;
}

/**
 * Returns the address that was selected at checkout. Throws an error if there is none, or if other stores deliver to the
 * current location.
 */
export function checkoutAddressOf(c: ShopContext) {
  const session = sessionOf(c);
  const address = customerOf(c).addresses.find(({ id }) => id === session.shopper.checkout.address);
  if (!address || !isWithinReach(session, address)) throw new ErrorResponse('Please choose a delivery address', { address_not_set: 1 });
  return address;
}

/**
 * Removes products of the daily store if it doesn't deliver to the new location. Returns a message that names the removed
 * products, or an empty string.
 */
function dropDailyGoods(session: Session): string {
  const { shopper } = session;
  const daily = linesOf(session).filter(({ item, addOn }) => item.daily && !addOn);
  if (storesOf(session).dailyEssentials || !daily.length) return '';
  shopper.cart = shopper.cart.filter(({ id }) => !daily.some((line) => line.id === id));
  return `KLV Daily does not deliver to this address. Removed from your cart: ${daily.map(({ item }) => item.name).join(', ')}.`;
}

/**
 * Returns whether a product can be delivered in a slot: a store must have it and deliver at that time. Daily products and
 * add-ons can join any delivery.
 */
function canCome(session: Session, { item, addOn }: Pick<PricedLine, 'item' | 'addOn'>, { name }: Slot): boolean {
  if (item.daily || addOn) return true;
  const stores = storesOf(session);
  const slots = heldSlots(session);
  return (['standard', 'express', 'miniFactory'] as const).some(
    (store) => availableAt(item, [stores[store] ?? '']).length > 0 && slots[store].some((slot) => slot.name === name),
  );
}

type Chosen = { products: { item_id: string }[]; slot: string };

function optionsOf(json: string): [Delivery, Chosen][] {
  let options: unknown;
  try {
    options = JSON.parse(json);
  } catch {
    throw new InvalidRequest(`no JSON: ${json}`);
  }
  const entries = Object.entries(options ?? {}) as [Delivery, Chosen][];
  if (!entries.some(([name]) => name === 'standard')) throw new InvalidRequest('delivery options without "standard"');
  for (const [name, chosen] of entries) {
    if (!DELIVERIES.includes(name)) throw new InvalidRequest(`unknown delivery "${name}"`);
    const isRead =
      Array.isArray(chosen?.products) &&
      chosen.products.every((each) => typeof each?.item_id === 'string') &&
      typeof chosen.slot === 'string';
    if (!isRead) throw new InvalidRequest(`delivery "${name}" without products and slot`);
  }
  return entries;
}

function saveDeliveries(session: Session, options: [Delivery, Chosen][]) {
  const lines = linesOf(session);
  const deliveries = new Map<string, Delivery>();
  for (const [delivery, { products, slot }] of options) {
    if (!products.length) continue;
    const open = slotsFor(session, delivery).find(({ value }) => value === slot);
    if (!open) throw new ErrorResponse(SLOT_GONE);
    for (const { item_id: id } of products) {
      const line = lines.find((each) => each.id === id);
      if (!line) throw new ErrorResponse('Your cart has changed. Please select your delivery slot again');
      if (line.item.virtual) throw new InvalidRequest(`line "${id}" is a plan, which nobody carries`);
      if (!canCome(session, line, open)) throw new InvalidRequest(`"${line.item.name}" cannot come by ${delivery}: "${open.name}"`);
      if (deliveries.has(id)) throw new InvalidRequest(`line "${id}" travels twice`);
      deliveries.set(id, delivery);
    }
  }
  session.shopper.checkout.deliveries = deliveries;
}

/** Returns how a cart item is delivered. Items that were added after the selection of slots join the first delivery. */
export function deliveryOf({ shopper: { checkout } }: Session, line: Pick<PricedLine, 'id'>): Delivery {
  return checkout.deliveries.get(line.id) ?? [...checkout.deliveries.values()][0] ?? 'standard';
}

export function deliveryRoutes(app: ShopApp) {
  app.get('/xmlconnect/checkout/getDeliverySlots', (c) => {
    queryOf(c, [], ['use_dynamic_eta=1']);
    checkoutAddressOf(c);
    const session = sessionOf(c);
    const error = dropDailyGoods(session);
    const lines = linesOf(session);
    const isPlanAlone = lines.length > 0 && lines.every(({ item }) => item.virtual);
    return c.json({
      ...slotAnswer(session),
      notice: '',
      ...(error && { klvd_error: error }),
      ...(isPlanAlone && { skip_delivery_slot: 1 }),
    });
  });

  app.post('/xmlconnect/checkout/saveDeliveryOptions', async (c) => {
    const { options } = await formOf(c, ['options']);
    checkoutAddressOf(c);
    saveDeliveries(sessionOf(c), optionsOf(options));
    return c.json(OK);
  });

  app.get('/xmlconnect/checkout/shippingMethods', (c) => {
    queryOf(c, []);
    customerOf(c);
    const session = sessionOf(c);
    const { delivery } = billOf(session);
    const attributes = { code: 'flatrate_flatrate', price: delivery.toFixed(2), formated_price: priceText(session.country, delivery) };
    return c.json({ method: { '@attributes': { label: 'Home delivery' }, rates: { rate: { '@attributes': attributes } } } });
  });

  app.post('/xmlconnect/checkout/saveShippingMethod', async (c) => {
    const { shipping_method: method, multi_ship: isSplit } = await formOf(c, ['shipping_method', 'multi_ship=0|1']);
    customerOf(c);
    if (method !== 'flatrate_flatrate') throw new InvalidRequest(`unknown shipping method "${method}"`);
    const deliveries = [...sessionOf(c).shopper.checkout.deliveries.values()];
    const expected = deliveries.includes('standard') && deliveries.includes('express') ? '1' : '0';
    if (isSplit !== expected) throw new InvalidRequest(`multi_ship is "${isSplit}", not "${expected}"`);
    return c.json(OK);
  });
}
