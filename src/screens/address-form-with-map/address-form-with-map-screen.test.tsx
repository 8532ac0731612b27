import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { confirmAddress } from '@/features/checkout/confirm-address';
import { addressesWriteAtom } from '@/state/checkout-address';

import { AddressFormWithMapScreen } from './address-form-with-map-screen';

const home = {
  entity_id: '501',
  address_label: 'Home',
  street1: 'Lake View',
  street4: 'Indiranagar',
  city: 'Bengaluru',
  postcode: '560038',
  country_id: 'IN',
  geo_lat: '12.97',
  geo_lng: '77.64',
};
const edit = async (address: object) => {
  store.set(addressesWriteAtom, [home as never]);
  const responses = { 'serviceable-addresses': new Error('down') };
  const opened = await openScreen(AddressFormWithMapScreen, 'AddressFormWithMapScreen', {
    params: { address: address as never, isEdit: true },
    responses,
    otherRoutes: ['AddressFormSubmitScreen'],
  });
  return { ...opened, checks: () => opened.requestsTo('serviceable-addresses').length };
};

test('a saved address with a verified pin can be edited without another serviceability check', async () => {
  const { checks, route } = await edit(home);
  await act(async () => fireEvent.click(screen.getByTestId('confirmLocationButton')));
  expect([checks(), route()?.name, route()?.params]).toEqual([0, 'AddressFormSubmitScreen', expect.objectContaining({ address: home })]);
});

test('a pin that differs from the saved pin, or that was rejected before, is checked when the map opens', async () => {
  const suggested = await edit({ ...home, geo_lat: '12.98' });
  expect(suggested.checks()).toBe(1);
  suggested.unmount();

  suggested.respondWith({ 'serviceable-addresses': { isServiceableLocation: false } });
  await confirmAddress(home as never);
  expect((await edit(home)).checks()).toBe(1);
  expect(screen.queryByTestId('confirmLocationButton')).toBeNull();
});
