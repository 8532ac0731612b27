import { randomInt } from 'node:crypto';

import { storesOf } from './delivery-place';
import { productAddress } from './pictures/addresses';
import { ContractBreach, formOf, Refusal } from './requests';
import { originOf, sessionOf, type Session, type ShopApp, type ShopContext } from './session';
import { availableAt, itemById, priceIn, type Item } from './shelf';

const flag = (isOn: boolean) => (isOn ? '1' : '0');

/** The stores of the shopper's place that can send it, the main one first. */
function storesWith(session: Session, item: Item): string[] {
  const { standard, express, miniFactory } = storesOf(session);
  return availableAt(item, [standard, express, miniFactory].map((store) => store ?? ''));
}

function lineRecord(session: Session, origin: string, { id, qty, product }: { id: string; qty: number; product: string }) {
  const item = itemById(product);
  if (!item) return [];
  const stores = storesOf(session);
  const inStore = (store?: string) => Boolean(store) && availableAt(item, [store ?? '']).length > 0;
  const regular = Number(priceIn(session.country, item.price));
  const final = Number(priceIn(session.country, item.now ?? item.price));
  const amount = (price: number) => (price * qty).toFixed(2);
  const member = Number(priceIn(session.country, item.member ?? 0));
  const memberPrices = (of: (price: number) => string) => ({
    '@attributes': { vip_price: of(member), vip_price_cashback: '0', vip_price_discount: of(final - member) },
  });
  return [
    {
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
      discount: amount(regular - final),
      express_avlb: flag(inStore(stores.express)),
      express_only: flag(item.stock === 'quick' && inStore(stores.express)),
      mini_avlb: flag(inStore(stores.miniFactory)),
      mini_only: '0',
      klv_daily_only: flag(item.daily),
      ...(item.member && { vip_cashback: memberPrices((price) => price.toFixed(3)), vip_cashback_subtotal: memberPrices(amount) }),
    },
  ];
}

function cart(c: ShopContext) {
  const session = sessionOf(c);
  const item = session.shopper.cart.flatMap((line) => lineRecord(session, originOf(c), line));
  // A move can leave goods in the cart that nobody sells there.
  const gone = session.shopper.cart.flatMap(({ product }) => itemById(product) ?? []).filter((each) => !each.virtual && !storesWith(session, each).length);
  const text = `Not sold at your place: ${gone.map(({ name }) => name).join(', ')}. Please remove it from your cart.`;
  return c.json({
    '@attributes': {},
    // As XML becomes JSON, a single line is no list.
    products: { item: item.length === 1 ? item[0] : item },
    ...(gone.length && { messages: { message: { status: 'error', text } } }),
  });
}

function quantityOf(text: string): number {
  const quantity = Number(text);
  if (!text || !Number.isFinite(quantity) || quantity < 0 || quantity > 1000) throw new ContractBreach(`no quantity: "${text}"`);
  return quantity;
}

function sellable(session: Session, id: string): Item {
  const item = itemById(id);
  if (!item) throw new Refusal('This product is not sold any more');
  if (item.cuts) throw new ContractBreach(`"${id}" is sold by its cuts`);
  if (!item.virtual && !storesWith(session, item).length) throw new Refusal('This product is out of stock');
  return item;
}

export function cartRoutes(app: ShopApp) {
  app.get('/xmlconnect/cart', cart);

  app.post('/xmlconnect/cart/add', async (c) => {
    const asked = await formOf(c, ['qty', 'product', 'clear=0']);
    const session = sessionOf(c);
    const { id: product } = sellable(session, asked.product);
    const qty = quantityOf(asked.qty);
    const lines = session.shopper.cart;
    const line = lines.find((each) => each.product === product);
    if (line) line.qty += qty;
    else lines.push({ id: String(randomInt(50_000, 1_000_000)), product, qty });
    return cart(c);
  });

  app.post('/xmlconnect/cart/updateItemOptions', async (c) => {
    const { qty, product, id } = await formOf(c, ['qty', 'product', 'id']);
    const session = sessionOf(c);
    const line = session.shopper.cart.find((each) => each.id === id && each.product === product);
    if (!line) throw new Refusal('This product is no longer in your cart');
    sellable(session, product);
    line.qty = quantityOf(qty);
    session.shopper.cart = session.shopper.cart.filter((each) => each.qty > 0);
    return cart(c);
  });

  app.post('/xmlconnect/cart/delete', async (c) => {
    const { item_id: id } = await formOf(c, ['item_id', 'product']);
    const { shopper } = sessionOf(c);
    shopper.cart = shopper.cart.filter((line) => line.id !== id);
    return cart(c);
  });

  app.post('/xmlconnect/cart/resetCart', async (c) => {
    await formOf(c, []);
    sessionOf(c).shopper.cart = [];
    return cart(c);
  });
}
