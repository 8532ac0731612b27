import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import type { CartModel } from '@/core/records/cart';
import { StoreKeys } from '@/core/records/slot';
import { CART_HAS_CHANGED } from '@/features/checkout/order-review-model';
import { refreshReview } from '@/features/checkout/review-check';
import { juspaySdk } from '@/platform/payments';
import { cartWriteAtom } from '@/state/cart';
import { planAddedFromSheetReadAtom, planAddedFromSheetWriteAtom } from '@/state/membership-sheet';
import { blockLinks } from '@/state/payment-lock';
import { shipmentWriteAtom, type Shipments } from '@/state/shipments';

import { OrderReviewScreen } from './order-review-screen';

const plan = { entity_id: '9001', entity_type: 'virtual', name: '3 months', qty: '1', price: { '@attributes': { regular: '149' } } };
const fish = {
  entity_id: '1210',
  name: 'Sea Bream',
  qty: '1',
  price: { '@attributes': { regular: '395' } },
  formated_subtotal: { '@attributes': { regular: '₹395' } },
};
const reviewOf = (...item: object[]) => ({
  products: { item },
  totals: { subtotal: { value: '0' }, grand_total: { value: '0' } },
  shipping_info: {},
});

beforeEach(() => store.set(cartWriteAtom, null));

test('if another device adds products to an order with only a membership plan, the cart opens, but not while a payment is running', async () => {
  const { respondWith, route } = await openScreen(OrderReviewScreen, 'Review', {
    responses: { '/orderReview': reviewOf(plan), '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' } },
  });
  await screen.findByTestId('placeOrderButton');
  const endPayment = blockLinks();
  respondWith({ '/orderReview': reviewOf(plan, fish) });
  await act(refreshReview);
  await screen.findByText(/^2 Items/);
  expect(route()?.name).toBe('Review');
  endPayment();
  await waitFor(() => expect(route()).toMatchObject({ name: 'HomeTab', params: { screen: 'Cart' } }));
});

test('the payment SDK and the payment methods load only once, while the order is loading', async () => {
  jest.spyOn(juspaySdk, 'isInitialised').mockResolvedValue(false);
  const initiate = jest.spyOn(juspaySdk, 'initiate');
  let show: (order: object) => void = () => undefined;
  const { requestsTo } = await openScreen(OrderReviewScreen, 'Review', {
    responses: {
      '/orderReview': new Promise<object>((resolve) => (show = resolve)),
      '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' },
    },
  });
  await waitFor(() => expect(initiate).toHaveBeenCalledTimes(1));
  await act(async () => show(reviewOf(plan)));
  await screen.findByTestId('placeOrderButton');
  expect([initiate.mock.calls.length, requestsTo('/source/app').length]).toEqual([1, 1]);
});

test('applies the wallet to the order after a membership plan was added from the plans sheet', async () => {
  store.set(planAddedFromSheetWriteAtom, true);
  const responses = { '/orderReview': reviewOf(plan, fish), '/applyStoreCredit': { credits: '0', kelmerits: '0' } };
  const { requestsTo } = await openScreen(OrderReviewScreen, 'Review', { responses });
  await screen.findByTestId('placeOrderButton');
  expect(requestsTo('/applyStoreCredit').map(({ query }) => query.igkc)).toEqual(['1', undefined]);
  expect(store.get(planAddedFromSheetReadAtom)).toBe(false);
});

const standard = {
  products: [],
  slot: { name: 'Today : 5:00 pm - 7:00 pm', value: 's1', store: StoreKeys.STANDARD_STORE },
};
const milk = { ...fish, entity_id: '548', klv_daily_only: 1 };

/** Opens the order review and then the coupon screen. Returns to the review after it was refreshed with a new response. */
async function changeReview(shipments: Shipments, changed: object) {
  store.set(shipmentWriteAtom, shipments);
  const { respondWith, route, navigation } = await openScreen(OrderReviewScreen, 'Review', {
    responses: { '/orderReview': reviewOf(fish), '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' } },
    otherRoutes: ['Coupon'],
  });
  await screen.findByText(/^1 Item/);
  await act(async () => navigation.navigate('Coupon'));
  respondWith({ '/orderReview': changed });
  await act(refreshReview);
  await act(async () => navigation.goBack());
  return route;
}

test.each([
  ['moves a product to', reviewOf({ ...fish, express: 1 })],
  ['adds a product to', reviewOf(fish, milk)],
])('if another device %s a shipment without a delivery slot, the cart opens', async (_, changed) => {
  const route = await changeReview({ standard }, changed);
  await waitFor(() => expect(route()).toMatchObject({ name: 'HomeTab', params: { screen: 'Cart' } }));
  await screen.findByText(/^Your order has changed/);
});

test.each([
  ['an add-on', { standard }, { ...reviewOf(fish, milk), misc_item: { product_id: '548', is_added: 1 } }],
  ['a free gift', { standard }, reviewOf(fish, { ...milk, formated_subtotal: { '@attributes': { regular: '₹0' } } })],
  ['a product in an order that needs no delivery slots', {}, reviewOf(fish, milk)],
])('the order review stays open after the server has added %s', async (_, shipments, changed) => {
  const route = await changeReview(shipments, changed);
  await screen.findByText(/^2 Items/);
  expect(route()?.name).toBe('Review');
});

test('if a product is both a cart item and an add-on, removing the cart item removes one of its two rows', async () => {
  store.set(shipmentWriteAtom, { standard });
  const lime = { ...fish, entity_id: '533', qty: '2' };
  const addOn = { ...lime, qty: '1' };
  const { respondWith } = await openScreen(OrderReviewScreen, 'Review', { responses: { '/orderReview': reviewOf(lime, fish, addOn) } });
  await screen.findByTestId('orderReviewProduct-1210');
  respondWith({ '/orderReview': reviewOf(fish, addOn) });
  await act(refreshReview);
  await waitFor(() =>
    expect(screen.getAllByTestId(/orderReviewProduct/).map(({ dataset }) => dataset.testid)).toEqual([
      'orderReviewProduct-1210',
      'orderReviewProduct-533',
    ]),
  );
});

test('if another device has already ordered the cart, the customer is told to look for that order', async () => {
  const { respondWith, route } = await openScreen(OrderReviewScreen, 'Review', {
    responses: { '/orderReview': reviewOf(plan), '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' } },
  });
  const button = await screen.findByTestId('placeOrderButton');
  await waitFor(() => expect(button.getAttribute('aria-disabled')).not.toBe('true'));
  respondWith({ '/orderReview': { products: [] }, '/cart': { products: { item: [] } } });
  await act(async () => fireEvent.click(button));
  await act(async () => fireEvent.click(await screen.findByTestId('okButton')));
  await screen.findByText(/ordered or emptied on another device/);
  expect(route()).toMatchObject({ name: 'HomeTab', params: { screen: 'Cart' } });
});

test('a message about sold-out items takes precedence over problems with the remaining items', async () => {
  const cart = (text: string) => ({ products: { item: plan }, messages: { message: { status: 'error', text } } });
  const carts = [cart('Some of the products are currently out of stock and have been removed from the cart'), cart('Minimum order is 100')];
  const { respondWith, route } = await openScreen(OrderReviewScreen, 'Review', {
    responses: { '/orderReview': reviewOf(plan), '/source/app': { payment_methods: '[{"code":"pg","name":"Pay online"}]' } },
  });
  const button = await screen.findByTestId('placeOrderButton');
  await waitFor(() => expect(button.getAttribute('aria-disabled')).not.toBe('true'));
  respondWith({ '/saveOrder': { status: 'error', message: CART_HAS_CHANGED }, '/cart': () => carts.shift() });
  await act(async () => fireEvent.click(button));
  await act(async () => fireEvent.click(await screen.findByTestId('okButton')));
  await screen.findByText(/currently out of stock/);
  expect(route()).toMatchObject({ name: 'HomeTab', params: { screen: 'Cart' } });
});

test('removing the coupon resets the payment method and collapses the price details', async () => {
  store.set(cartWriteAtom, { itemCount: 1, products: [], coupon: 'FISH50', errorMessage: '' } as unknown as CartModel);
  const methods = [
    { code: 'pg', name: 'Online', default: 1 },
    { code: 'cashondelivery', name: 'Cash' },
  ];
  const cart = { products: { item: fish } };
  await openScreen(OrderReviewScreen, 'Review', {
    responses: {
      '/orderReview': { ...reviewOf(fish), shipping_info: { toggle_price_details: 1 } },
      '/source/app': { payment_methods: JSON.stringify(methods) },
      '/cart': cart,
    },
  });
  const tap = async (testID: string) => act(async () => fireEvent.click(await screen.findByTestId(testID)));
  const marks = () => [
    screen.getByTestId('paymentMethod-Cash').getAttribute('aria-checked'),
    screen.getByTestId('priceToggle').textContent,
  ];
  await tap('paymentMethod-Cash');
  await tap('priceToggle');
  expect(marks()).toEqual(['true', 'Hide Breakup']);
  await tap('removeCouponButton');
  await waitFor(() => expect(marks()).toEqual(['false', 'View Breakup']));
});
