import { hasSameStores } from '../address-book';
import { acceptedSlots, availableSlots } from '../available-slots';
import { cartItemsOf, isRegularProduct, type PricedCartItem } from '../cart-items';
import { customerOf } from '../customer-record';
import type { DeliveryType } from '../customer-session';
import { cityOf, storesOf } from '../delivery-location';
import { priceText } from '../money';
import { storesWithStock } from '../products';
import { ErrorResponse, formOf, InvalidRequest, parseJson, queryOf } from '../requests';
import { sessionOf, type Session, type ShopApp, type ShopContext } from '../session';
import type { Slot } from '../slots';
import { billOf } from './bill';

const OK = { status: 'success' };
const DELIVERY_TYPES: DeliveryType[] = ['standard', 'express', 'mini_factory', 'klv_daily'];
export const SLOT_UNAVAILABLE = 'Selected slot is not available';

/** Returns the names of the slots as JSON, with the slot values as keys, or undefined if there are no slots. */
const slotNames = (slots: Slot[]) =>
  slots.length ? JSON.stringify(Object.fromEntries(slots.map(({ value, name }) => [value, name]))) : undefined;

/**
 * Returns the first slot of the fastest store that has the whole cart, or else of the main store. If KLV Daily has slots
 * of its own, its products are ignored.
 */
function earliestSlot(session: Session): Slot | undefined {
  const stores = storesOf(session);
  const slots = availableSlots(session);
  const { dailyInStandardSlot } = cityOf(session);
  const items = cartItemsOf(session).filter((item) => isRegularProduct(item) && (dailyInStandardSlot || !item.product.isDaily));
  const hasAll = (store: 'express' | 'miniFactory') =>
    items.length > 0 && items.every(({ product }) => storesWithStock(product, [stores[store] ?? '']).length > 0);
  const fastest = (['express', 'miniFactory'] as const).find((store) => slots[store].length && hasAll(store));
  return slots[fastest ?? 'standard'][0];
}

/** Returns the available slots in the format of the API. The error response for an order with an unavailable slot contains them too. */
export function deliverySlots(session: Session) {
  const { standard, express, miniFactory, klvDaily } = availableSlots(session);
  // If KLV Daily delivers together with the main store, return the same slots for both. Otherwise, return only the next slot
  // of KLV Daily.
  const daily = cityOf(session).dailyInStandardSlot ? klvDaily : klvDaily.slice(0, 1);
  return {
    slots: slotNames(standard),
    express_slots: slotNames(express),
    mini_factory_slots: slotNames(miniFactory),
    klv_daily_slot: slotNames(daily),
    default_slot: earliestSlot(session)?.value,
  };
}

/** Returns the slots that a delivery may use. KLV Daily can also deliver in the slots of the main store and the mini factory. */
export function slotsFor(session: Session, type: DeliveryType): Slot[] {
  const { standard, express, miniFactory, klvDaily } = acceptedSlots(session);
  if (type === 'express') return express;
  if (type === 'mini_factory') return miniFactory;
  return type === 'klv_daily' ? [...klvDaily, ...standard, ...miniFactory] : standard;
}

/**
 * Returns the address that was selected at checkout. Throws an error if there is none, or if the current delivery location
 * has other stores than the address.
 */
export function checkoutAddressOf(c: ShopContext) {
  const session = sessionOf(c);
  const address = customerOf(c).addresses.find(({ id }) => id === session.checkout.address);
  if (!address || !hasSameStores(session, address)) throw new ErrorResponse('Please choose a delivery address', { address_not_set: 1 });
  return address;
}

/**
 * Removes KLV Daily products from the cart if KLV Daily doesn't deliver to the selected address. Returns a message that
 * names the removed products, or an empty string.
 */
function removeDailyProducts(session: Session): string {
  const daily = cartItemsOf(session).filter(({ product, addOn }) => product.isDaily && !addOn);
  if (storesOf(session).klvDaily || !daily.length) return '';
  session.cart = session.cart.filter(({ id }) => !daily.some((item) => item.id === id));
  return `KLV Daily does not deliver to this address. Removed from your cart: ${daily.map(({ product }) => product.name).join(', ')}.`;
}

/**
 * Returns whether a product can be delivered in a slot: a store must have it and deliver at that time. KLV Daily products
 * and add-ons can join any delivery.
 */
function canDeliver(session: Session, { product, addOn }: PricedCartItem, { name }: Slot): boolean {
  if (product.isDaily || addOn) return true;
  const stores = storesOf(session);
  const slots = acceptedSlots(session);
  return (['standard', 'express', 'miniFactory'] as const).some(
    (store) => storesWithStock(product, [stores[store] ?? '']).length > 0 && slots[store].some((slot) => slot.name === name),
  );
}

type DeliveryOption = { products: { item_id: string }[]; slot: string };

function parseOptions(json: string): [DeliveryType, DeliveryOption][] {
  const entries = Object.entries(parseJson(json) ?? {}) as [DeliveryType, DeliveryOption][];
  if (!entries.some(([type]) => type === 'standard')) throw new InvalidRequest('delivery options without "standard"');
  for (const [type, option] of entries) {
    if (!DELIVERY_TYPES.includes(type)) throw new InvalidRequest(`unknown delivery "${type}"`);
    const isValid =
      Array.isArray(option?.products) &&
      option.products.every((each) => typeof each?.item_id === 'string') &&
      typeof option.slot === 'string';
    if (!isValid) throw new InvalidRequest(`delivery "${type}" without products and slot`);
  }
  return entries;
}

function saveDeliveries(session: Session, options: [DeliveryType, DeliveryOption][]) {
  const items = cartItemsOf(session);
  const deliveries = new Map<string, DeliveryType>();
  for (const [type, { products, slot: value }] of options) {
    if (!products.length) continue;
    const slot = slotsFor(session, type).find((each) => each.value === value);
    if (!slot) throw new ErrorResponse(SLOT_UNAVAILABLE);
    for (const { item_id: id } of products) {
      const item = items.find((each) => each.id === id);
      if (!item) throw new ErrorResponse('Your cart has changed. Please select your delivery slot again');
      const { name, virtual } = item.product;
      if (virtual) throw new InvalidRequest(`cart item "${id}" is a membership plan, which needs no delivery`);
      if (!canDeliver(session, item, slot)) throw new InvalidRequest(`"${name}" is not available for the ${type} delivery "${slot.name}"`);
      if (deliveries.has(id)) throw new InvalidRequest(`cart item "${id}" is in two deliveries`);
      deliveries.set(id, type);
    }
  }
  session.checkout.deliveries = deliveries;
}

/** Returns how a cart item is delivered. Items that were added after the selection of slots join one of the selected deliveries. */
export function deliveryTypeOf({ checkout }: Session, { id }: { id: string }): DeliveryType {
  return checkout.deliveries.get(id) ?? [...checkout.deliveries.values()][0] ?? 'standard';
}

export function deliveryRoutes(app: ShopApp) {
  app.get('/xmlconnect/checkout/getDeliverySlots', (c) => {
    queryOf(c, [], ['use_dynamic_eta=1']);
    checkoutAddressOf(c);
    const session = sessionOf(c);
    const error = removeDailyProducts(session);
    const items = cartItemsOf(session);
    const isPlanOnly = items.length > 0 && items.every(({ product }) => product.virtual);
    return c.json({
      ...deliverySlots(session),
      notice: '',
      ...(error && { klvd_error: error }),
      ...(isPlanOnly && { skip_delivery_slot: 1 }),
    });
  });

  app.post('/xmlconnect/checkout/saveDeliveryOptions', async (c) => {
    const { options } = await formOf(c, ['options']);
    checkoutAddressOf(c);
    saveDeliveries(sessionOf(c), parseOptions(options));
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
    const types = [...sessionOf(c).checkout.deliveries.values()];
    const expected = types.includes('standard') && types.includes('express') ? '1' : '0';
    if (isSplit !== expected) throw new InvalidRequest(`multi_ship is "${isSplit}", not "${expected}"`);
    return c.json(OK);
  });
}
