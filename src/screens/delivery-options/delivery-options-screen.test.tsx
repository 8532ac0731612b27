/*
 * Opens the delivery options screen with prepared server responses and checks what the customer
 * sees, which requests are sent and which route is open. The tests share one global store, so
 * `openWithSlots` first resets the parts that an earlier test may have changed.
 * `openWithRejectedSlot` builds on it and goes on to the popup with the server's reason. Tests
 * that need a different response later swap it with `respondWith` before the action that triggers
 * the request.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { Experiment } from '@/analytics/feature-flags';
import { store } from '@/core/atoms';
import type { AppSheetProps } from '@/design-system/app-sheet';
import { hideToast } from '@/design-system/toasts';
import { CartModel } from '@/features/cart/cart-model';
import { cartWriteAtom } from '@/state/cart';
import { lastUsedAddressWriteAtom } from '@/state/checkout-address';
import { customerInfoWriteAtom } from '@/state/customer';
import { klvdCheckoutErrorWriteAtom, markSlotsLoaded, markSlotsOutdated, replaceSlots } from '@/state/delivery-slots';
import { globalErrorReadAtom } from '@/state/global-error';

import { DeliveryOptionsScreen } from './delivery-options-screen';

jest.mock('@/design-system/app-sheet', () => ({
  // Renders the content of an open sheet directly, so the tests can find the slots without the
  // real sheet around them.
  AppSheet: ({ isOpen, children }: AppSheetProps) => (isOpen ? children : null),
}));

test.each([
  ['logs the slot sheet experiment', null, 1],
  ['shows why the checkout cannot continue, and does not log the slot sheet experiment', 'No milk today', 0],
])('opening the delivery options %s', async (_, error, count) => {
  // Spying on a method that is already spied on returns the same spy, including its calls. Without
  // clearing, the second row would also count the call of the first.
  const report = jest.spyOn(Experiment.deliverySlotGrid, 'trackDeliverySlotGridExperiment').mockClear();
  store.set(klvdCheckoutErrorWriteAtom, error);
  await openScreen(DeliveryOptionsScreen, 'DeliveryOptions');
  expect(report).toHaveBeenCalledTimes(count);
  // Log and message exclude each other: count 1 expects 0 messages, and count 0 expects 1.
  expect(screen.queryAllByText('No milk today')).toHaveLength(1 - count);
});

/** Opens the delivery options screen with a filled cart and a saved address. */
function openWithSlots(slots: Record<string, string>) {
  store.set(klvdCheckoutErrorWriteAtom, null);
  // Slots left by an earlier test would otherwise count as loaded, and the number of slot requests
  // would depend on the order of the tests.
  markSlotsOutdated();
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '1', token: 'T' } as never);
  // Serves as both the stored cart and the server's cart response, so loading the cart again
  // doesn't change its content.
  const cart = { products: { item: [{ entity_id: '7', item_id: '70', qty: '1' }] } };
  store.set(cartWriteAtom, CartModel(cart));
  store.set(lastUsedAddressWriteAtom, {
    entity_id: '501',
    street4: 'Indiranagar',
    city: 'Bengaluru',
    postcode: '560038',
    geo_lat: '12',
    geo_lng: '77',
  } as never);
  // The slots are a JSON text inside the response, not a nested object. The address ID matches the
  // stored address, 501.
  const responses = { saveBillingAddress: { address_id: '501' }, getDeliverySlots: { slots: JSON.stringify(slots) }, cart };
  return openScreen(DeliveryOptionsScreen, 'DeliveryOptions', { responses, otherRoutes: ['AddressList', 'Review'] });
}

test('without delivery slots for the address, a tap on the continue button shows the error again, and the address can be changed', async () => {
  const { requestsTo, route } = await openWithSlots({});
  const text = 'No delivery slots available.';
  await screen.findByText(text);
  // Removes the first toast. Otherwise the next search would find the old text, even if the tap
  // showed nothing.
  act(() => hideToast());
  fireEvent.click(screen.getByTestId('proceedToReviewButton'));
  await screen.findByText(text);
  expect(requestsTo('saveDeliveryOptions')).toHaveLength(0);
  await act(async () => fireEvent.click(screen.getByText('Change')));
  expect(route()?.name).toBe('AddressList');
});

test('opening the slot sheet after midnight loads the slots of the new day', async () => {
  const { requestsTo, respondWith } = await openWithSlots({ 's7,2030-01-01': 'Tomorrow : 7:00 am - 9:00 am' });
  expect(requestsTo('getDeliverySlots')).toHaveLength(1);
  // Any text that differs from the current day works here. It makes the loaded slots look like
  // those of an earlier day.
  act(() => markSlotsLoaded('a previous day'));
  // The new response has a different time, so finding "9:00 am - 11:00 am" proves that the slots
  // were loaded again.
  respondWith({ getDeliverySlots: { slots: '{"s9,2030-01-01":"Today : 9:00 am - 11:00 am"}' } });
  fireEvent.click(screen.getByText('Select a delivery slot'));
  await screen.findByText('9:00 am - 11:00 am');
});

test('slots that the server sends with a rejected order are shown without another request', async () => {
  const { requestsTo } = await openWithSlots({ 's7,2030-01-01': 'Tomorrow : 7:00 am - 9:00 am' });
  act(() => markSlotsLoaded('a previous day'));
  // Runs after the slots were marked as old, so the test shows that the replacement also counts as
  // loaded today. The request count below stays at the 1 from opening the screen.
  await act(async () => replaceSlots({ slots: '{"s9,2030-01-01":"Tomorrow : 9:00 am - 11:00 am"}' }));
  fireEvent.click(screen.getByText('Select a delivery slot'));
  await screen.findByText('9:00 am - 11:00 am');
  expect(requestsTo('getDeliverySlots')).toHaveLength(1);
});

test('a failed store credit request after the delivery is saved neither blocks the checkout nor shows an error', async () => {
  const { respondWith, route } = await openWithSlots({ 's7,2030-01-01': 'Tomorrow : 7:00 am - 9:00 am' });
  fireEvent.click(screen.getByText('Select a delivery slot'));
  fireEvent.click(await screen.findByText('7:00 am - 9:00 am'));
  // The delivery is saved and only the store credit request fails, so the test covers just that
  // second step.
  respondWith({ saveDeliveryOptions: { status: 'success' }, applyStoreCredit: new Error('lost') });
  await act(async () => fireEvent.click(screen.getByTestId('proceedToReviewButton')));
  await waitFor(() => expect(route()?.name).toBe('Review'));
  expect(store.get(globalErrorReadAtom)).toBeNull();
});

/** Selects a slot that the server then rejects. */
async function openWithRejectedSlot() {
  const app = await openWithSlots({ 's7,2030-01-01': 'Tomorrow : 7:00 am - 9:00 am' });
  fireEvent.click(screen.getByText('Select a delivery slot'));
  fireEvent.click(await screen.findByText('7:00 am - 9:00 am'));
  app.respondWith({ saveDeliveryOptions: { status: 'error', message: 'That time is full' } });
  await act(async () => fireEvent.click(screen.getByTestId('proceedToReviewButton')));
  await screen.findByText('That time is full');
  return app;
}

test('a rejected delivery selection shows the reason, and closing the popup refetches the slots', async () => {
  const { requestsTo } = await openWithRejectedSlot();
  expect(screen.getByTestId('closeButton').textContent).toBe('CONTINUE');
  await act(async () => fireEvent.click(screen.getByTestId('closeButton')));
  // One request comes from opening the screen and the second from closing the popup.
  await waitFor(() => expect(requestsTo('getDeliverySlots')).toHaveLength(2));
});

test('the cart does not open if the customer leaves after a rejected delivery selection, while the cart is loading', async () => {
  const { respondWith, navigation, route } = await openWithRejectedSlot();
  // Receives the `resolve` function of the promise below. A promise runs its executor immediately,
  // so `respond` is already replaced before the popup is closed.
  let respond = (_cart: object) => undefined as void;
  respondWith({ cart: new Promise<object>((resolve) => (respond = resolve)) });
  await act(async () => fireEvent.click(screen.getByTestId('closeButton')));
  // Leaves while the cart request is still pending. The response on the next line then arrives on
  // another screen.
  await act(async () => navigation.navigate('AddressList'));
  await act(async () => respond({}));
  // Waits until the empty cart has been processed. Checking the route earlier could pass before
  // the response had any effect.
  await screen.findByText('The cart is empty');
  expect(route()?.name).toBe('AddressList');
});
