import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { Analytics } from '@/analytics/analytics';
import { store } from '@/core/atoms';
import { GeolocationError } from '@/core/errors';
import * as position from '@/features/location/position';
import { appDataWriteAtom } from '@/state/app-init';
import { customerInfoReadAtom, customerInfoWriteAtom } from '@/state/customer';
import { locationInfoWriteAtom } from '@/state/location-info';

import { AddressFormScreen } from './address-form-screen';

const found = {
  entity_id: 'p',
  placeId: 'p',
  address_label: 'Home',
  street1: 'Lake View',
  street2: 'Main Road',
  street4: 'Indiranagar',
  city: 'Bengaluru',
  postcode: '560038',
  country_id: 'IN',
};

/** Responses for an address that the server saves, and a cart that can be ordered. */
const saved = {
  '/saveBillingAddress': { address_id: '900' },
  '/customer/address': { item: [] },
  '/xmlconnect/cart': { products: { item: [{ entity_id: '7', item_id: '70', qty: '1' }] } },
};

function setUpCustomer(customer: object = { name: 'Asha' }): void {
  store.set(appDataWriteAtom, { data: { city: 'Bengaluru', country: 'IN', locality_info: { 560038: ['all'] } } as never, merge: false });
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '1', mobile: '9876543210', ...customer } as never);
}

test.each([
  ['the delivery options', {}, 'DeliveryOptions'],
  ['the order review if no delivery slot is needed', { skip_delivery_slot: 1 }, 'Review'],
])(
  'a customer without a name gets the name and email of the completed address, and the checkout continues with %s',
  async (_, slots, next) => {
    setUpCustomer({ name: 'Guest', new_user: 1 });
    const { route } = await openScreen(AddressFormScreen, 'AddressForm', {
      params: { partialAddress: found as never },
      responses: { ...saved, '/getDeliverySlots': slots },
      otherRoutes: ['DeliveryOptions', 'Review'],
    });
    const type = (id: string, value: string) => fireEvent.change(screen.getByTestId(id), { target: { value } });
    type('firstName', 'Ravi Kumar');
    type('email', 'ravi@mail.test');
    await act(async () => fireEvent.click(screen.getByTestId('saveAddressButton')));
    expect(store.get(customerInfoReadAtom)).toMatchObject({ name: 'Ravi Kumar', email: 'ravi@mail.test' });
    expect(route()?.name).toBe(next);
  },
);

test('a new address is saved only once if the delivery slots cannot be loaded and the customer then corrects the address', async () => {
  setUpCustomer();
  const { requestsTo } = await openScreen(AddressFormScreen, 'AddressForm', {
    params: { partialAddress: found as never },
    responses: {
      ...saved,
      '/xmlconnect/checkout': { item: { ...found, entity_id: '900' } },
      '/getDeliverySlots': new Error('lost'),
    },
  });
  for (const flat of ['4', '5']) {
    fireEvent.change(screen.getByTestId('flatNo'), { target: { value: flat } });
    await act(async () => fireEvent.click(screen.getByTestId('saveAddressButton')));
  }
  expect(requestsTo('/saveBillingAddress').map(({ form }) => [form['billing[flat_no]'], form.billing_address_id])).toEqual([
    ['4', undefined],
    ['5', '900'],
  ]);
});

test('the cart does not open if the customer has left the address form before the server reports a problem with the cart', async () => {
  setUpCustomer();
  let respond = (_response: object) => undefined as void;
  const { navigation, route } = await openScreen(AddressFormScreen, 'AddressForm', {
    params: { partialAddress: found as never },
    responses: { '/saveBillingAddress': new Promise<object>((resolve) => (respond = resolve)), '/xmlconnect/cart': {} },
    otherRoutes: ['Terms'],
  });
  await act(async () => fireEvent.click(screen.getByTestId('saveAddressButton')));
  await act(async () => navigation.navigate('Terms'));
  await act(async () => respond({ address_id: '900' }));
  await screen.findByText('The cart is empty');
  expect(route()?.name).toBe('Terms');
});

test.each([
  ['the device location is not available', new GeolocationError('No position'), 1],
  ['the address at the device location cannot be loaded', new Error('lost'), 0],
])('saves an address once and without a map pin if %s', async (_, failure, reported) => {
  const report = jest.spyOn(Analytics.onboarding.checkout, 'trackCheckoutGeoLocationFailed').mockClear();
  jest.spyOn(position, 'getCurrentLocation').mockRejectedValue(failure);
  store.set(appDataWriteAtom, {
    data: {
      city: 'Bengaluru',
      country: 'IN',
      locality_info: { 560038: ['Indiranagar'] },
      feature_address_geolocation: { is_klv_map_active: 1 },
    } as never,
    merge: false,
  });
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '1', name: 'Asha', mobile: '9876543210' } as never);
  store.set(locationInfoWriteAtom, { city: 'Bengaluru', pincode: '560038', locality: 'Indiranagar' });
  const { requestsTo, route } = await openScreen(AddressFormScreen, 'AddressForm', {
    responses: saved,
    otherRoutes: ['AddressList'],
  });
  for (const field of ['street1', 'street2']) fireEvent.change(screen.getByTestId(field), { target: { value: 'Lake View' } });
  // A fast double tap, before the loader covers the button.
  await act(async () => {
    fireEvent.click(screen.getByTestId('saveAddressButton'));
    fireEvent.click(screen.getByTestId('saveAddressButton'));
  });
  expect(requestsTo('/saveBillingAddress').map(({ form }) => form['billing[geo_lat]'])).toEqual(['']);
  expect([route()?.name, report.mock.calls.length]).toEqual(['AddressList', reported]);
});

test('keeps a custom address label after another label was selected', async () => {
  await openScreen(AddressFormScreen, 'AddressForm', { params: { partialAddress: found as never } });
  const tap = (id: string) => fireEvent.click(screen.getByTestId(id));
  tap('otherButton');
  fireEvent.change(screen.getByTestId('otherInputText'), { target: { value: "Mom's office" } });
  tap('workButton');
  tap('otherButton');
  expect(screen.getByTestId<HTMLInputElement>('otherInputText').value).toBe("Mom's office");
});
