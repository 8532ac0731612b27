import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { Experiment } from '@/analytics/remote-config-switches';
import { store } from '@/core/atoms';
import type { AppSheetProps } from '@/design-system/app-sheet';
import { hideToast } from '@/design-system/toasts';
import { CartModel } from '@/features/cart/cart-model';
import { cartWriteAtom } from '@/state/cart';
import { lastUsedAddressWriteAtom } from '@/state/checkout-address';
import { customerInfoWriteAtom } from '@/state/customer';
import { klvdCheckoutErrorWriteAtom, markSlotsRead, markSlotsRefused, replaceSlots } from '@/state/delivery-slots';
import { globalErrorReadAtom } from '@/state/global-error';

import { DeliveryOptionsScreen } from './delivery-options-screen';

jest.mock('@/design-system/app-sheet', () => ({
  AppSheet: ({ isOpen, children }: AppSheetProps) => (isOpen ? children : null),
}));

test.each([
  ['counts for the trial of the slot sheet', null, 1],
  ['does not while nothing can be delivered', 'No milk today', 0],
])('a page with times to choose from %s', async (_, error, count) => {
  const report = jest.spyOn(Experiment.deliverySlotGrid, 'trackDeliverySlotGridExperiment').mockClear();
  store.set(klvdCheckoutErrorWriteAtom, error);
  await openScreen(DeliveryOptionsScreen, 'DeliveryOptions');
  expect(report).toHaveBeenCalledTimes(count);
  expect(screen.queryAllByText('No milk today')).toHaveLength(1 - count);
});

/** Opens the page with a cart for a saved address. */
function openWithSlots(slots: Record<string, string>) {
  store.set(klvdCheckoutErrorWriteAtom, null);
  markSlotsRefused();
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '1', token: 'T' } as never);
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
  const answers = { saveBillingAddress: { address_id: '501' }, getDeliverySlots: { slots: JSON.stringify(slots) }, cart };
  return openScreen(DeliveryOptionsScreen, 'DeliveryOptions', { answers, others: ['AddressList', 'Review'] });
}

test('an address that no store has a time for says so at each press, and can be changed', async () => {
  const { asked, route } = await openWithSlots({});
  const text = 'No delivery slots available.';
  await screen.findByText(text);
  act(() => hideToast());
  fireEvent.click(screen.getByTestId('proceedToReviewButton'));
  await screen.findByText(text);
  expect(asked('saveDeliveryOptions')).toHaveLength(0);
  await act(async () => fireEvent.click(screen.getByText('Change')));
  expect(route()?.name).toBe('AddressList');
});

test('a press on a time after midnight opens the times of the new day', async () => {
  const { asked, answer } = await openWithSlots({ 's7,2030-01-01': 'Tomorrow : 7:00 am - 9:00 am' });
  expect(asked('getDeliverySlots')).toHaveLength(1);
  act(() => markSlotsRead('a former day'));
  answer({ getDeliverySlots: { slots: '{"s9,2030-01-01":"Today : 9:00 am - 11:00 am"}' } });
  fireEvent.click(screen.getByText('Select a delivery slot'));
  await screen.findByText('9:00 am - 11:00 am');
});

test('the times that come with a refused order are offered as they are', async () => {
  const { asked } = await openWithSlots({ 's7,2030-01-01': 'Tomorrow : 7:00 am - 9:00 am' });
  await act(async () => replaceSlots({ slots: '{"s9,2030-01-01":"Tomorrow : 9:00 am - 11:00 am"}' }));
  fireEvent.click(screen.getByText('Select a delivery slot'));
  await screen.findByText('9:00 am - 11:00 am');
  expect(asked('getDeliverySlots')).toHaveLength(1);
});

test('a balance that is lost behind the saved delivery neither stops nor worries anybody', async () => {
  const { answer, route } = await openWithSlots({ 's7,2030-01-01': 'Tomorrow : 7:00 am - 9:00 am' });
  fireEvent.click(screen.getByText('Select a delivery slot'));
  fireEvent.click(await screen.findByText('7:00 am - 9:00 am'));
  answer({ saveDeliveryOptions: { status: 'success' }, applyStoreCredit: new Error('lost') });
  await act(async () => fireEvent.click(screen.getByTestId('proceedToReviewButton')));
  await waitFor(() => expect(route()?.name).toBe('Review'));
  expect(store.get(globalErrorReadAtom)).toBeNull();
});

test('a delivery that the shop refuses is explained, and read anew once the shopper goes on', async () => {
  const { answer, asked } = await openWithSlots({ 's7,2030-01-01': 'Tomorrow : 7:00 am - 9:00 am' });
  fireEvent.click(screen.getByText('Select a delivery slot'));
  fireEvent.click(await screen.findByText('7:00 am - 9:00 am'));
  answer({ saveDeliveryOptions: { status: 'error', message: 'That time is full' } });
  await act(async () => fireEvent.click(screen.getByTestId('proceedToReviewButton')));
  await screen.findByText('That time is full');
  expect(screen.getByTestId('closeButton').textContent).toBe('CONTINUE');
  await act(async () => fireEvent.click(screen.getByTestId('closeButton')));
  await waitFor(() => expect(asked('getDeliverySlots')).toHaveLength(2));
});
