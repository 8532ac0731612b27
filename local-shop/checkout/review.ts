import { linesOf, type PricedLine } from '../cart-lines';
import { customerOf } from '../customer-record';
import { priceText } from '../money';
import { productPictureAddress, productAddress } from '../pictures/addresses';
import { awaitingPurchase } from '../payments/open';
import { InvalidRequest, formOf, queryOf } from '../requests';
import { originOf, sessionOf, type Session, type ShopApp } from '../session';
import { priceIn, type Item } from '../shelf';
import type { CountryCode } from '../world/places';
import { addOnItems } from './add-ons';
import { billOf, presentOf, type Bill } from './bill';
import { deliveryOf } from './delivery';
import { walletShare } from './wallet-share';

const DOOR_FEE = 10;
const MOST_AT_THE_DOOR = 10_000;
const flag = (isOn: boolean) => (isOn ? '1' : '0');

/** Formats a price (`regular`) and the price before the discount (`mrp`), which is empty without a discount. */
const prices = (country: CountryCode, regular: number, price: number) => ({
  '@attributes': { mrp: regular > price ? priceText(country, regular) : '', regular: priceText(country, price) },
});

function reviewLine(session: Session, origin: string, line: Pick<PricedLine, 'id' | 'item' | 'qty' | 'each' | 'regular' | 'price'>) {
  const { item, qty, each, regular, price } = line;
  const delivery = deliveryOf(session, line);
  return {
    entity_id: item.id,
    entity_type: item.virtual ? 'virtual' : item.pack ? 'simple' : 'configurable',
    name: item.name,
    icon: productAddress(origin, item.id),
    qty: String(qty),
    express: flag(delivery === 'express'),
    mini_factory: flag(delivery === 'mini_factory'),
    klv_daily_only: flag(delivery === 'klv_daily'),
    clm: flag(Boolean(item.market)),
    price: { '@attributes': { mrp: each.regular.toFixed(2), regular: each.price.toFixed(2) } },
    formated_price: prices(session.country, each.regular, each.price),
    formated_subtotal: prices(session.country, regular, price),
  };
}

export function presentLine(session: Session, item: Item) {
  const regular = Number(priceIn(session.country, item.price));
  return { id: 'present', item, qty: 1, each: { regular, price: 0, cashback: 0 }, regular, price: 0, cashback: 0 };
}

/**
 * Returns the totals of a bill. The app adds the plan and the add-ons to `grand_total` by its own rules. These values
 * make its sum equal to the total of the bill.
 */
function totalsOf(country: CountryCode, { goods, coupon, delivery, fullDelivery, addOns, plan, total }: Bill) {
  const shared = {
    subtotal: { value: goods.toFixed(2) },
    grand_total: { value: (total - plan).toFixed(2) },
    ...(coupon && {
      discount: {
        title: `Coupon ${coupon.code}`,
        value: (-coupon.discount).toFixed(2),
        formated_value: `-${priceText(country, coupon.discount)}`,
      },
    }),
  };
  if (plan && addOns)
    return { totals: { ...shared, shipping: { value: addOns.toFixed(2), discount: '0', title: 'Delivery and add-ons' } } };
  const shipping = {
    id: 'shipping',
    label: 'Delivery',
    description: '',
    price: delivery.toFixed(2),
    actual_price: fullDelivery.toFixed(2),
  };
  const extras = { id: 'add_ons', label: 'Add-ons', description: '', price: addOns.toFixed(2), actual_price: addOns.toFixed(2) };
  return { totals: shared, ...(goods > 0 && { breakup_charges: addOns ? [shipping, extras] : shipping }) };
}

function memberBenefits(country: CountryCode, { isMember, plan, delivery: paidDelivery, fullDelivery }: Bill, lines: PricedLine[]) {
  const cashback = lines.reduce((sum, line) => sum + line.cashback, 0);
  const offer = paidDelivery ? 'Free delivery on this order, and cashback on selected products' : 'Cashback on selected products';
  if (!isMember || !fullDelivery) return { vip_config: { active: flag(!isMember && !plan), message: isMember ? '' : offer } };
  const delivery = priceText(country, fullDelivery);
  return {
    vip_config: { active: '0', message: '' },
    vip_benefits: {
      free_delivery: { message: 'Free delivery', amount: delivery, vip_delivery_charge: priceText(country, 0), delivery_charge: delivery },
      ...(cashback > 0 && {
        cashback: {
          message: 'Cashback after delivery',
          amount: priceText(country, cashback),
          vip_delivery_charge: '',
          delivery_charge: '',
        },
      }),
    },
  };
}

function addOnsOf(session: Session, origin: string, lines: PricedLine[]) {
  return addOnItems(session).map((item, index) => {
    const line = lines.find(({ addOn, product }) => addOn && product === item.id);
    return {
      id: String(index + 1),
      product_id: item.id,
      item_id: line?.id ?? '',
      label: item.name,
      logo: productPictureAddress(origin, item.picture),
      price: Number(priceIn(session.country, item.now ?? item.price)).toFixed(2),
      is_added: flag(Boolean(line)),
    };
  });
}

/**
 * Returns the available payment methods. Cash on delivery is not available for gifts, because the recipient would have to
 * pay, nor with a card coupon or for very large orders.
 */
export function paymentMethods({ country }: Session, { isGift, cardsOnly, total }: { isGift: boolean; cardsOnly: boolean; total: number }) {
  const online = { code: 'pg', name: 'Pay online', note: country === 'IN' ? 'UPI, cards, net banking' : 'Cards', default: 1 };
  const isTooMuch = total > Number(priceIn(country, MOST_AT_THE_DOOR));
  if (isGift || cardsOnly || isTooMuch) return [online];
  const fee = priceIn(country, DOOR_FEE);
  const note = `Pay by cash or card at your door. A fee of ${priceText(country, Number(fee))} applies`;
  return [online, { code: 'cashondelivery', name: 'Cash on Delivery', note, surcharge: { value: fee, label: 'Cash handling' } }];
}

export function reviewRoutes(app: ShopApp) {
  app.post('/xmlconnect/checkout/applyStoreCredit', async (c) => {
    const { igkc: isReport } = queryOf(c, ['v=2'], ['igkc=1']);
    const { storecredit: named } = await formOf(c, ['storecredit']);
    if (named) throw new InvalidRequest('"storecredit" is always null');
    customerOf(c);
    const session = sessionOf(c);
    if (!isReport) session.shopper.checkout.wallet = true;
    const { storecredit, kelmerit, applicable, available } = walletShare(session);
    return c.json({
      status: 'success',
      credits: storecredit.toFixed(2),
      credits_label: 'OrvaneCash',
      credits_tnc: '<p>Applied automatically, starting with the oldest credit.</p>',
      kelmerits: kelmerit ? kelmerit.toFixed(2) : '0',
      kelmerits_label: 'Kelcoin',
      kelmerits_tnc: `<p>Each Kelcoin takes ${priceText(session.country, 1)} off your order.</p>`,
      kelcoin_applicable: applicable.toFixed(2),
      kelcoin_available: available.toFixed(2),
      kelmerits_msg: '',
    });
  });

  app.post('/xmlconnect/checkout/removekelcoin', async (c) => {
    await formOf(c, []);
    customerOf(c);
    sessionOf(c).shopper.checkout.wallet = false;
    return c.json({ status: 'success' });
  });

  app.get('/xmlconnect/checkout/orderReview', (c) => {
    queryOf(c, []);
    customerOf(c);
    const session = sessionOf(c);
    const { country } = session;
    const bill = billOf(session);
    const lines = linesOf(session);
    const present = presentOf(session);
    const shown = [...lines.filter(({ addOn }) => !addOn), ...(present ? [presentLine(session, present)] : [])];
    const item = shown.map((line) => reviewLine(session, originOf(c), line));
    return c.json({
      products: { item: item.length === 1 ? item[0] : item },
      ...totalsOf(country, bill),
      ...memberBenefits(country, bill, lines),
      shipping_info: { text: '', toggle_price_details: '0' },
      tax_label: 'incl. taxes',
      includes_tax: '1',
      notice: '',
      seller_info: { text: 'Sold by Kelvaro Foods' },
      is_gift_order_enabled: flag(bill.goods > 0),
      gift_order_label: 'This is a gift',
      ...(bill.goods > 0 && { misc_item: addOnsOf(session, originOf(c), lines) }),
    });
  });

  app.get('/xmlconnect/checkout/getPaymentMethods/isGiftChecked/:gift{true|false}/source/app', (c) => {
    queryOf(c, ['v=2']);
    customerOf(c);
    const session = sessionOf(c);
    // If the cart is empty, this request is about the unpaid order.
    const unpaid = session.shopper.cart.length ? undefined : awaitingPurchase(session);
    const bill = unpaid?.bill ?? billOf(session);
    const isGift = c.req.param('gift') === 'true' || Boolean(unpaid?.isGift);
    const methods = paymentMethods(session, { isGift, cardsOnly: Boolean(bill.coupon?.card), total: bill.total });
    return c.json({ payment_methods: JSON.stringify(methods) });
  });
}
