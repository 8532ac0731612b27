import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { appDataWriteAtom } from '@/state/app-init';
import { customerInfoWriteAtom } from '@/state/customer';

import { AddressFormSubmitScreen } from './address-form-submit-screen';

test('saves a new address only once, even if the button is tapped twice before the loader covers it', async () => {
  store.set(appDataWriteAtom, { data: { city: 'Bengaluru', country: 'IN' } as never, merge: false });
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '1', name: 'Asha', mobile: '9876543210' } as never);
  const address = {
    street1: 'Lake View',
    street2: 'Main Road',
    street4: 'Indiranagar',
    city: 'Bengaluru',
    postcode: '560038',
    country_id: 'IN',
    flat_no: '7',
    email: 'asha+home@mail.test',
  };
  const { requestsTo, route } = await openScreen(AddressFormSubmitScreen, 'AddressFormSubmitScreen', {
    params: { address: address as never, isEdit: false, hasSeenForm: false },
    responses: {
      '/saveBillingAddress': { address_id: '900' },
      '/customer/address': { item: [] },
      '/xmlconnect/cart': { products: { item: [{ entity_id: '7', item_id: '70', qty: '1' }] } },
    },
    otherRoutes: ['DeliveryOptions'],
  });
  await act(async () => {
    fireEvent.click(screen.getByTestId('saveAddressButton'));
    fireEvent.click(screen.getByTestId('saveAddressButton'));
  });
  expect([requestsTo('/saveBillingAddress').length, route()?.name]).toEqual([1, 'DeliveryOptions']);
});
