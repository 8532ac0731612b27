import { randomInt } from 'node:crypto';

import { isMissing, linesOf, storesWith, type PricedLine } from './cart-lines';
import { isAddOn } from './checkout/add-ons';
import { billOf, minimumMessage } from './checkout/bill';
import { couponByCode, couponRefusal, offeredCoupons } from './checkout/coupons';
import { customerOf } from './customer-record';
import { storesOf } from './delivery-place';
import { productAddress } from './pictures/addresses';
import { InvalidRequest, formOf, queryOf, ErrorResponse } from './requests';
import { originOf, sessionOf, type Session, type ShopApp, type ShopContext } from './session';
import { availableAt, itemById, type Item } from './shelf';
import type { CartLine, Shopper } from './shopper';

const OK = { status: 'success' };
const flag = (isOn: boolean) => (isOn ? '1' : '0');

function lineRecord(session: Session, origin: string, line: PricedLine) {
  const { id, qty, item, each, regular, price, addOn } = line;
  const stores = storesOf(session);
  const inStore = (store?: string) => Boolean(store) && availableAt(item, [store ?? '']).length > 0;
  const amount = (value: number) => value.toFixed(2);
  const memberPrices = (cost: typeof each) => ({
    '@attributes': { vip_price: amount(cost.price - cost.cashback), vip_price_cashback: amount(cost.cashback), vip_price_discount: '0' },
  });
  return {
    item_id: id,
    entity_id: item.id,
    entity_type: item.virtual ? 'virtual' : item.pack ? 'simple' : 'configurable',
    name: item.name,
    short_name: item.name,
    name_alias: item.alias ?? '',
    icon: productAddress(origin, item.id),
    store_id: storesWith(session, item)[0] ?? stores.standard ?? '-1',
    qty: qty.toFixed(4),
    subtotal: { '@attributes': { regular: amount(regular) } },
    discount: amount(regular - price),
    // Every store has the add-ons, so they can be part of any delivery.
    express_avlb: flag(addOn ? Boolean(stores.express) : inStore(stores.express)),
    // Only the quick stores have products with the stock 'quick'. The flag is also on if no store at the location has the product.
    express_only: flag(item.stock === 'quick' && (inStore(stores.express) || isMissing(session, item))),
    mini_avlb: flag(addOn ? Boolean(stores.miniFactory) : inStore(stores.miniFactory)),
    mini_only: '0',
    klv_daily_only: flag(item.daily && !addOn),
    ...(addOn && { misc_item: '1' }),
    ...(each.cashback > 0 && { vip_cashback: memberPrices(each), vip_cashback_subtotal: memberPrices(line) }),
  };
}

/**
 * Returns a message if products are unavailable or the cart is below the minimum order value, or else an empty string.
 * The app shows the message when the customer goes to checkout.
 */
function obstacle(session: Session): string {
  // After a change of location, the cart may contain products that the new stores lack.
  const gone = linesOf(session).filter(({ item }) => isMissing(session, item));
  if (!gone.length) return minimumMessage(session);
  return `Not available at your location: ${gone.map(({ item }) => item.name).join(', ')}. Please remove ${gone.length > 1 ? 'them' : 'it'} from your cart.`;
}

/** Responds with the cart. If `checkout.notice` has a message, it is sent once, and replaces the message of `obstacle()`. */
function cart(c: ShopContext) {
  const session = sessionOf(c);
  const { checkout } = session.shopper;
  const item = linesOf(session).map((line) => lineRecord(session, originOf(c), line));
  const { coupon } = billOf(session);
  const text = checkout.notice || obstacle(session);
  checkout.notice = undefined;
  return c.json({
    '@attributes': coupon ? { has_coupon_code: '1', coupon_code: coupon.code } : {},
    // The API is converted from XML, so a single item is not in a list.
    products: { item: item.length === 1 ? item[0] : item },
    ...(text && { messages: { message: { status: 'error', text } } }),
  });
}

/**
 * Reads a quantity. Products by weight are sold in steps of half a kilogram. Zero is invalid, because the app removes an
 * item with a "delete" request.
 */
function quantityOf(text: string, { pack }: Item): number {
  const quantity = Number(text);
  const step = pack ? 1 : 0.5;
  if (!text || !(quantity >= step) || quantity > 1000 || quantity % step) throw new InvalidRequest(`no quantity: "${text}"`);
  return quantity;
}

function sellable(session: Session, id: string): Item {
  const item = itemById(id);
  if (!item) throw new ErrorResponse('This product is no longer available');
  if (item.cuts) throw new InvalidRequest(`"${id}" is sold by its cuts`);
  if (isMissing(session, item)) throw new ErrorResponse('This product is out of stock');
  return item;
}

const MOST_OF_A_KIND = 50;

function setQuantity(line: { qty: number }, qty: number, { name, virtual }: Item) {
  if (qty > MOST_OF_A_KIND) throw new ErrorResponse(`The requested quantity for "${name}" is not available.`);
  // Limit a membership plan to a quantity of 1. With 2, the customer would pay twice, but get the plan once.
  line.qty = virtual ? Math.min(1, qty) : qty;
}

const newLine = (product: string): CartLine => ({ id: String(randomInt(50_000, 1_000_000)), product, qty: 0 });

function couponRoutes(app: ShopApp) {
  app.get('/xmlconnect/customer/getActiveCoupons', (c) => {
    queryOf(c, [], ['external_member_id']);
    customerOf(c);
    return c.json({ active_coupons: offeredCoupons(sessionOf(c)) });
  });

  app.get('/xmlconnect/cart/coupon/coupon_code/:code', (c) => {
    queryOf(c, [], ['external_member_id']);
    customerOf(c);
    const session = sessionOf(c);
    const coupon = couponByCode(c.req.param('code'));
    const error = couponRefusal(session, coupon, billOf(session).goods);
    if (!coupon || error) return c.json({ error });
    session.shopper.checkout.coupon = coupon.code;
    return c.json({ status: 'success', success: 1, ...(coupon.card && { is_card_promotion: 1 }) });
  });

  app.get('/xmlconnect/cart/coupon/remove/1/coupon_code/:code', (c) => {
    customerOf(c);
    sessionOf(c).shopper.checkout.coupon = undefined;
    return c.json(OK);
  });
}

function addOnRoutes(app: ShopApp) {
  app.post('/xmlconnect/cart/addMiscItem', async (c) => {
    const { product } = await formOf(c, ['product']);
    if (!isAddOn(product)) throw new InvalidRequest(`no add-on "${product}"`);
    customerOf(c);
    const { cart: lines } = sessionOf(c).shopper;
    if (sessionOf(c).soldOut.goods.includes(product)) throw new ErrorResponse('This product is out of stock');
    if (!lines.some((line) => line.addOn && line.product === product)) lines.push({ ...newLine(product), qty: 1, addOn: true });
    return c.json(OK);
  });

  app.post('/xmlconnect/cart/removeMiscItem', async (c) => {
    const { item_id: id, product } = await formOf(c, ['product', 'item_id']);
    customerOf(c);
    remove(sessionOf(c).shopper, id, product);
    return c.json(OK);
  });
}

/** Removes a cart item. If only add-ons are left, removes them too. */
function remove(shopper: Shopper, id: string, product: string) {
  if (shopper.cart.some((line) => line.id === id && line.product !== product))
    throw new InvalidRequest(`line "${id}" is not of "${product}"`);
  const cart = shopper.cart.filter((line) => line.id !== id);
  shopper.cart = cart.some((line) => !line.addOn) ? cart : [];
}

export function cartRoutes(app: ShopApp) {
  couponRoutes(app);
  addOnRoutes(app);

  app.get('/xmlconnect/cart', cart);

  app.post('/xmlconnect/cart/add', async (c) => {
    const asked = await formOf(c, ['qty', 'product', 'clear=0']);
    const session = sessionOf(c);
    const item = sellable(session, asked.product);
    const lines = session.shopper.cart;
    const known = lines.find((each) => each.product === item.id);
    const line = known ?? newLine(item.id);
    setQuantity(line, line.qty + quantityOf(asked.qty, item), item);
    if (!known) lines.push(line);
    return cart(c);
  });

  app.post('/xmlconnect/cart/updateItemOptions', async (c) => {
    const { qty, product, id } = await formOf(c, ['qty', 'product', 'id']);
    const session = sessionOf(c);
    const line = session.shopper.cart.find((each) => each.id === id && each.product === product);
    if (!line) throw new ErrorResponse('This product is no longer in your cart');
    const item = sellable(session, product);
    setQuantity(line, quantityOf(qty, item), item);
    return cart(c);
  });

  app.post('/xmlconnect/cart/delete', async (c) => {
    const { item_id: id, product } = await formOf(c, ['item_id', 'product']);
    remove(sessionOf(c).shopper, id, product);
    return cart(c);
  });

  app.post('/xmlconnect/cart/resetCart', async (c) => {
    await formOf(c, []);
    sessionOf(c).shopper.cart = [];
    return cart(c);
  });
}
