import type { PayableReview } from './order-review';
import { getPriceRows, getTotal } from './price-rows';

const REVIEW = {
  cartTotal: '460.00',
  grandTotal: '500.00',
  shippingLabel: 'Delivery',
  shippingCharge: 40,
  breakupCharges: [],
  togglePriceDetails: true,
  planPrice: null,
  discount: null,
  tax: null,
  kelcoin: null,
  storecredit: null,
  hasMiscItemAdded: false,
  isVirtualProductOnlyPurchase: false,
} as unknown as PayableReview;
const GUEST = { isMember: false, planTitle: 'VIP', message: 'Free for members' };
const MEMBER = { ...GUEST, isMember: true };
const PLAN = { planPrice: 199 };
const FREE = {
  shippingCharge: 0,
  breakupCharges: [{ id: 'shipping', label: 'Shipping', description: '', price: '0.00', actual_price: '40.00' }],
};
const TAX = { tax: { title: 'VAT', value: '5' } };
const credit = (value: string) => ({ value, label: 'Kelcoin', tnc: '' });

const rowsOf = (more: object, member: typeof GUEST, surcharge?: object) => {
  const method = { code: 'cashondelivery', name: 'Cash', surcharge };
  return { ...getPriceRows({ ...REVIEW, ...more }, member, method, false), total: getTotal(REVIEW, method) };
};
const write = (rows: { name: string; amount: string; subText?: string }[]) =>
  rows.slice(1).map(({ name, amount, subText }) => `${name} ${amount}${subText ? '!' : ''}`);

test.each([
  ['a customer without a membership sees the shipping charge', {}, GUEST, ['Delivery 40']],
  ['a member sees why shipping is free', FREE, MEMBER, ['Shipping 0.00!', 'Delivery 0!']],
  ['a membership plan in the order makes shipping free', PLAN, GUEST, ['VIP 199', 'Delivery 0!']],
  [
    'with a membership plan, the shipping row shows the price of the add-ons',
    { ...PLAN, hasMiscItemAdded: true, miscItemTotalAmount: 30 },
    GUEST,
    ['VIP 199', 'Delivery 30!'],
  ],
  ['a membership plan alone has no shipping row', { ...PLAN, isVirtualProductOnlyPurchase: true }, GUEST, ['VIP 199']],
  [
    'positive credit is subtracted, negative credit is added',
    { kelcoin: credit('25.00'), storecredit: credit('-25.00') },
    GUEST,
    ['Delivery 40', 'Kelcoin -25.00', 'Kelcoin 25.00'],
  ],
])('price rows: %s', (_, more, member, rows) => expect(write(rowsOf(more, member).all)).toEqual(rows));

test.each([
  ['has a row and is added to the total', { value: '10' }, 'Surcharge 10.00', '510.00'],
  ['has the label that the server sends', { value: '10.5', label: 'Cash fee' }, 'Cash fee 10.50', '510.50'],
  ['has a row even if it is "0.00"', { value: '0.00' }, 'Surcharge 0.00', '500.00'],
  ['has no row if it is an empty text', { value: '' }, undefined, '500.00'],
  ['has no row if the server sends none', undefined, undefined, '500.00'],
])('the surcharge of a payment method %s', (_, surcharge, row, total) => {
  const { all, total: shown } = rowsOf({}, GUEST, surcharge);
  expect([write(all)[1], shown]).toEqual([row, total]);
});

test.each([
  ['of a customer without a membership can be collapsed, which hides the shipping charge', {}, GUEST, true, 0],
  ["of a member without charges or tax can't be collapsed", FREE, MEMBER, false, 2],
  ['of a member with tax but no charges can be collapsed to the shipping rows', { ...FREE, ...TAX }, MEMBER, true, 2],
  ["for a membership plan alone can't be collapsed", { ...PLAN, isVirtualProductOnlyPurchase: true }, GUEST, false, 0],
  ["can't be collapsed if the server disables it", { togglePriceDetails: false }, GUEST, false, 0],
])('the bill %s', (_, more, member, isTogglable, collapsedRows) => {
  const rows = rowsOf(more, member);
  expect([rows.isTogglable, rows.collapsed.length]).toEqual([isTogglable, collapsedRows]);
});
