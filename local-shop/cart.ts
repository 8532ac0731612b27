import { randomInt } from 'node:crypto';

import { cartItemsOf, isUnavailable, storesSelling, type PricedCartItem } from './cart-items';
import { isAddOn } from './checkout/add-ons';
import { billOf, minimumOrderMessage } from './checkout/bill';
import { availableCoupons, couponByCode, couponError } from './checkout/coupons';
import { customerOf } from './customer-record';
import type { CartItem } from './customer-session';
import { storesOf } from './delivery-location';
import { productImageUrl } from './pictures/image-urls';
import { productById, storesWithStock, type Product } from './products';
import { ErrorResponse, formOf, InvalidRequest, queryOf } from './requests';
import { originOf, sessionOf, type Session, type ShopApp, type ShopContext } from './session';

const OK = { status: 'success' };
const MAX_QUANTITY = 50;
const flag = (isOn: boolean) => (isOn ? '1' : '0');

/** Returns a cart item in the format of the API. */
function cartItemRecord(session: Session, origin: string, item: PricedCartItem) {
  const { id, qty, product, unit, regular, price, addOn } = item;
  const stores = storesOf(session);
  const isAt = (store?: string) => Boolean(store) && storesWithStock(product, [store ?? '']).length > 0;
  const amount = (value: number) => value.toFixed(2);
  const memberPrices = (prices: typeof unit) => ({
    '@attributes': {
      vip_price: amount(prices.price - prices.cashback),
      vip_price_cashback: amount(prices.cashback),
      vip_price_discount: '0',
    },
  });
  return {
    item_id: id,
    entity_id: product.id,
    entity_type: product.virtual ? 'virtual' : product.pack ? 'simple' : 'configurable',
    name: product.name,
    short_name: product.name,
    name_alias: product.alias ?? '',
    icon: productImageUrl(origin, product.id),
    store_id: storesSelling(session, product)[0] ?? stores.standard ?? '-1',
    qty: qty.toFixed(4),
    subtotal: { '@attributes': { regular: amount(regular) } },
    discount: amount(regular - price),
    // Add-ons can be part of any delivery, even from stores that don't sell these products separately.
    express_avlb: flag(addOn ? Boolean(stores.express) : isAt(stores.express)),
    // If no store at the location has the product, keep this flag on. Otherwise, the app would show the delivery time of the
    // main store.
    express_only: flag(product.stock === 'express-only' && (isAt(stores.express) || isUnavailable(session, product))),
    mini_avlb: flag(addOn ? Boolean(stores.miniFactory) : isAt(stores.miniFactory)),
    mini_only: '0',
    klv_daily_only: flag(product.isDaily && !addOn),
    ...(addOn && { misc_item: '1' }),
    ...(unit.cashback > 0 && { vip_cashback: memberPrices(unit), vip_cashback_subtotal: memberPrices(item) }),
  };
}

/**
 * Returns a message if products are unavailable or the cart is below the minimum order value, or else an empty string.
 * The app shows the message when the customer goes to checkout.
 */
function checkoutError(session: Session): string {
  // After a change of location, the cart may contain products that the new stores lack.
  const unavailable = cartItemsOf(session).filter(({ product }) => isUnavailable(session, product));
  if (!unavailable.length) return minimumOrderMessage(session);
  const names = unavailable.map(({ product }) => product.name).join(', ');
  return `Not available at your location: ${names}. Please remove ${unavailable.length > 1 ? 'them' : 'it'} from your cart.`;
}

/** Responds with the cart. If `checkout.notice` has a message, sends that message once, instead of the one of `checkoutError()`. */
function cartResponse(c: ShopContext) {
  const session = sessionOf(c);
  const { checkout } = session;
  const item = cartItemsOf(session).map((each) => cartItemRecord(session, originOf(c), each));
  const { coupon } = billOf(session);
  const text = checkout.notice || checkoutError(session);
  checkout.notice = undefined;
  return c.json({
    '@attributes': coupon ? { has_coupon_code: '1', coupon_code: coupon.code } : {},
    // The API is converted from XML, so a single item is an object instead of a list.
    products: { item: item.length === 1 ? item[0] : item },
    ...(text && { messages: { message: { status: 'error', text } } }),
  });
}

/**
 * Reads a quantity. Products by weight are sold in steps of half a kilogram. Zero is invalid, because the app removes an
 * item with a "delete" request.
 */
function parseQuantity(text: string, { pack }: Product): number {
  const quantity = Number(text);
  const step = pack ? 1 : 0.5;
  if (!text || !(quantity >= step) || quantity > 1000 || quantity % step) throw new InvalidRequest(`invalid quantity: "${text}"`);
  return quantity;
}

/** Returns a product. Throws an error if the product can't be added to the cart. */
function availableProduct(session: Session, id: string): Product {
  const product = productById(id);
  if (!product) throw new ErrorResponse('This product is no longer available');
  if (product.cuts) throw new InvalidRequest(`"${id}" is only sold as one of its cuts`);
  if (isUnavailable(session, product)) throw new ErrorResponse('This product is out of stock');
  return product;
}

function setQuantity(item: CartItem, qty: number, { name, virtual }: Product) {
  if (qty > MAX_QUANTITY) throw new ErrorResponse(`The requested quantity for "${name}" is not available.`);
  // Limit a membership plan to a quantity of 1. With 2, the customer would pay twice, but get the plan once.
  item.qty = virtual ? Math.min(1, qty) : qty;
}

const newCartItem = (productId: string): CartItem => ({ id: String(randomInt(50_000, 1_000_000)), productId, qty: 0 });

/** Removes a cart item. If only add-ons are left, removes them too. */
function removeItem(session: Session, id: string, productId: string) {
  if (session.cart.some((item) => item.id === id && item.productId !== productId))
    throw new InvalidRequest(`cart item "${id}" is not for the product "${productId}"`);
  const remaining = session.cart.filter((item) => item.id !== id);
  session.cart = remaining.some((item) => !item.addOn) ? remaining : [];
}

function couponRoutes(app: ShopApp) {
  app.get('/xmlconnect/customer/getActiveCoupons', (c) => {
    queryOf(c, [], ['external_member_id']);
    customerOf(c);
    return c.json({ active_coupons: availableCoupons(sessionOf(c)) });
  });

  app.get('/xmlconnect/cart/coupon/coupon_code/:code', (c) => {
    queryOf(c, [], ['external_member_id']);
    customerOf(c);
    const session = sessionOf(c);
    const coupon = couponByCode(session, c.req.param('code'));
    const error = couponError(session, coupon, billOf(session).subtotal);
    if (!coupon || error) return c.json({ error });
    session.checkout.coupon = coupon.code;
    return c.json({ status: 'success', success: 1, ...(coupon.cardsOnly && { is_card_promotion: 1 }) });
  });

  app.get('/xmlconnect/cart/coupon/remove/1/coupon_code/:code', (c) => {
    customerOf(c);
    sessionOf(c).checkout.coupon = undefined;
    return c.json(OK);
  });
}

function addOnRoutes(app: ShopApp) {
  app.post('/xmlconnect/cart/addMiscItem', async (c) => {
    const { product: id } = await formOf(c, ['product']);
    if (!isAddOn(id)) throw new InvalidRequest(`"${id}" is not an add-on`);
    customerOf(c);
    const { cart, soldOut } = sessionOf(c);
    if (soldOut.products.includes(id)) throw new ErrorResponse('This product is out of stock');
    if (!cart.some((item) => item.addOn && item.productId === id)) cart.push({ ...newCartItem(id), qty: 1, addOn: true });
    return c.json(OK);
  });

  app.post('/xmlconnect/cart/removeMiscItem', async (c) => {
    const { item_id: id, product } = await formOf(c, ['product', 'item_id']);
    customerOf(c);
    removeItem(sessionOf(c), id, product);
    return c.json(OK);
  });
}

export function cartRoutes(app: ShopApp) {
  couponRoutes(app);
  addOnRoutes(app);

  app.get('/xmlconnect/cart', cartResponse);

  app.post('/xmlconnect/cart/add', async (c) => {
    const form = await formOf(c, ['qty', 'product', 'clear=0']);
    const session = sessionOf(c);
    const product = availableProduct(session, form.product);
    const existing = session.cart.find((each) => each.productId === product.id);
    const item = existing ?? newCartItem(product.id);
    setQuantity(item, item.qty + parseQuantity(form.qty, product), product);
    if (!existing) session.cart.push(item);
    return cartResponse(c);
  });

  app.post('/xmlconnect/cart/updateItemOptions', async (c) => {
    const form = await formOf(c, ['qty', 'product', 'id']);
    const session = sessionOf(c);
    const item = session.cart.find((each) => each.id === form.id && each.productId === form.product);
    if (!item) throw new ErrorResponse('This product is no longer in your cart');
    const product = availableProduct(session, form.product);
    setQuantity(item, parseQuantity(form.qty, product), product);
    return cartResponse(c);
  });

  app.post('/xmlconnect/cart/delete', async (c) => {
    const { item_id: id, product } = await formOf(c, ['item_id', 'product']);
    removeItem(sessionOf(c), id, product);
    return cartResponse(c);
  });

  app.post('/xmlconnect/cart/resetCart', async (c) => {
    await formOf(c, []);
    sessionOf(c).cart = [];
    return cartResponse(c);
  });
}
