import { cartItemsOf, type PricedCartItem } from '../cart-items';
import { customerOf } from '../customer-record';
import { priceIn, priceText, type Price } from '../money';
import { unpaidPurchase } from '../payments/open';
import { photoUrl, productImageUrl } from '../pictures/image-urls';
import type { Product } from '../products';
import { formOf, InvalidRequest, queryOf } from '../requests';
import { originOf, sessionOf, type Session, type ShopApp } from '../session';
import type { CountryCode } from '../world/places';
import { availableAddOns } from './add-ons';
import { billOf, freeGiftFor, type Bill } from './bill';
import { deliveryTypeOf } from './delivery';
import { walletShare } from './wallet-share';

const CASH_ON_DELIVERY_FEE: Price = { IN: 10, AE: 3, OM: 0.3 };
const MAX_CASH_ON_DELIVERY: Price = { IN: 10_000, AE: 1000, OM: 100 };
const flag = (isOn: boolean) => (isOn ? '1' : '0');

/**
 * Formats prices for the API, where `mrp` is the price before the discount and `regular` the price after the discount.
 * Without a discount, `mrp` is empty.
 */
const priceTexts = (country: CountryCode, { regular, price }: { regular: number; price: number }) => ({
  '@attributes': { mrp: regular > price ? priceText(country, regular) : '', regular: priceText(country, price) },
});

function reviewItem(session: Session, origin: string, item: PricedCartItem) {
  const { product, qty, unit } = item;
  const type = deliveryTypeOf(session, item);
  return {
    entity_id: product.id,
    entity_type: product.virtual ? 'virtual' : product.pack ? 'simple' : 'configurable',
    name: product.name,
    icon: productImageUrl(origin, product.id),
    qty: String(qty),
    express: flag(type === 'express'),
    mini_factory: flag(type === 'mini_factory'),
    klv_daily_only: flag(type === 'klv_daily'),
    clm: flag(Boolean(product.market)),
    price: { '@attributes': { mrp: unit.regular.toFixed(2), regular: unit.price.toFixed(2) } },
    formated_price: priceTexts(session.country, unit),
    formated_subtotal: priceTexts(session.country, item),
  };
}

/** Returns the free gift as a cart item that costs nothing. */
export function giftItem(session: Session, product: Product): PricedCartItem {
  const prices = { regular: priceIn(session.country, product.price), price: 0, cashback: 0 };
  return { id: 'gift', productId: product.id, product, qty: 1, unit: prices, ...prices };
}

/**
 * Returns the totals of a bill in the format of the API. If the cart contains a plan, the app calculates the total itself:
 * `grand_total` - `shipping` + plan + add-ons. Because `grand_total` already includes the add-ons, `shipping` contains their
 * price, so that the app doesn't count them twice.
 */
function totalsOf(country: CountryCode, { subtotal, coupon, delivery, fullDelivery, addOns, plan, total }: Bill) {
  const shared = {
    subtotal: { value: subtotal.toFixed(2) },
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
  const addOnCharge = { id: 'add_ons', label: 'Add-ons', description: '', price: addOns.toFixed(2), actual_price: addOns.toFixed(2) };
  return { totals: shared, ...(subtotal > 0 && { breakup_charges: addOns ? [shipping, addOnCharge] : shipping }) };
}

/** Returns the offer of a membership, or the benefits for a member. */
function memberBenefits(country: CountryCode, { isMember, plan, delivery, fullDelivery }: Bill, items: PricedCartItem[]) {
  const cashback = items.reduce((sum, item) => sum + item.cashback, 0);
  const offer = delivery ? 'Free delivery on this order, and cashback on selected products' : 'Cashback on selected products';
  if (!isMember || !fullDelivery) return { vip_config: { active: flag(!isMember && !plan), message: isMember ? '' : offer } };
  const fee = priceText(country, fullDelivery);
  return {
    vip_config: { active: '0', message: '' },
    vip_benefits: {
      free_delivery: { message: 'Free delivery', amount: fee, vip_delivery_charge: priceText(country, 0), delivery_charge: fee },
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

function addOnRecords(session: Session, origin: string, items: PricedCartItem[]) {
  return availableAddOns(session).map((product, index) => {
    const item = items.find(({ addOn, productId }) => addOn && productId === product.id);
    return {
      id: String(index + 1),
      product_id: product.id,
      item_id: item?.id ?? '',
      label: product.name,
      logo: photoUrl(origin, product.photo),
      price: priceIn(session.country, product.salePrice ?? product.price).toFixed(2),
      is_added: flag(Boolean(item)),
    };
  });
}

/**
 * Returns the available payment methods. Cash on delivery is not available with a card coupon, for very large orders, and for
 * gifts, because the recipient would have to pay.
 */
export function paymentMethods({ country }: Session, { isGift, cardsOnly, total }: { isGift: boolean; cardsOnly: boolean; total: number }) {
  const online = { code: 'pg', name: 'Pay online', note: country === 'IN' ? 'UPI, cards, net banking' : 'Cards', default: 1 };
  const isTooExpensive = total > priceIn(country, MAX_CASH_ON_DELIVERY);
  if (isGift || cardsOnly || isTooExpensive) return [online];
  const fee = priceIn(country, CASH_ON_DELIVERY_FEE);
  const note = `Pay by cash or card at your door. A fee of ${priceText(country, fee)} applies.`;
  return [
    online,
    { code: 'cashondelivery', name: 'Cash on Delivery', note, surcharge: { value: fee.toFixed(2), label: 'Cash on Delivery fee' } },
  ];
}

export function reviewRoutes(app: ShopApp) {
  app.post('/xmlconnect/checkout/applyStoreCredit', async (c) => {
    const { igkc: isReadOnly } = queryOf(c, ['v=2'], ['igkc=1']);
    const form = await formOf(c, ['storecredit']);
    if (form.storecredit) throw new InvalidRequest(`field "storecredit" is "${form.storecredit}", not "null"`);
    customerOf(c);
    const session = sessionOf(c);
    if (!isReadOnly) session.checkout.usesCoins = true;
    const { storecredit, kelmerit, applicable, available } = walletShare(session);
    return c.json({
      status: 'success',
      credits: storecredit.toFixed(2),
      credits_label: 'OrvaneCash',
      credits_tnc: '<p>We use your credit automatically, starting with the oldest.</p>',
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
    sessionOf(c).checkout.usesCoins = false;
    return c.json({ status: 'success' });
  });

  app.get('/xmlconnect/checkout/orderReview', (c) => {
    queryOf(c, []);
    customerOf(c);
    const session = sessionOf(c);
    const { country } = session;
    const bill = billOf(session);
    const items = cartItemsOf(session);
    const gift = freeGiftFor(session);
    const listed = [...items.filter(({ addOn }) => !addOn), ...(gift ? [giftItem(session, gift)] : [])];
    const item = listed.map((each) => reviewItem(session, originOf(c), each));
    return c.json({
      products: { item: item.length === 1 ? item[0] : item },
      ...totalsOf(country, bill),
      ...memberBenefits(country, bill, items),
      shipping_info: { text: '', toggle_price_details: '0' },
      tax_label: 'incl. taxes',
      includes_tax: '1',
      notice: '',
      seller_info: { text: 'Sold by Kelvaro Foods' },
      is_gift_order_enabled: flag(bill.subtotal > 0),
      gift_order_label: 'This is a gift',
      ...(bill.subtotal > 0 && { misc_item: addOnRecords(session, originOf(c), items) }),
    });
  });

  app.get('/xmlconnect/checkout/getPaymentMethods/isGiftChecked/:gift{true|false}/source/app', (c) => {
    queryOf(c, ['v=2']);
    customerOf(c);
    const session = sessionOf(c);
    // If the cart is empty, this request is about the unpaid order.
    const unpaid = session.cart.length ? undefined : unpaidPurchase(session);
    const bill = unpaid?.bill ?? billOf(session);
    const isGift = c.req.param('gift') === 'true' || Boolean(unpaid?.isGift);
    const methods = paymentMethods(session, { isGift, cardsOnly: Boolean(bill.coupon?.cardsOnly), total: bill.total });
    return c.json({ payment_methods: JSON.stringify(methods) });
  });
}
