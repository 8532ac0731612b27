/*
 * Opens the home tabs with prepared server answers, presses tabs by their test IDs, and checks
 * which tab stays selected and which place the app ends up with. Both tests store a delivery place
 * first. One then has the configuration fetched again while a tab is open; the other loses a store
 * request after an address was saved and lets a later tab press repeat it.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { initAppInfo } from '@/core/app-info';
import { store } from '@/core/cells';
import { loaderReadAtom } from '@/design-system/loader';
import { saveAddress } from '@/features/checkout/save-address';
import { refreshApp } from '@/features/launch/refresh-app';
import { setAppInfo } from '@/features/location/app-info';
import { locationInfoReadAtom } from '@/state/location-info';
import { runMutation } from '@/state/query-client';

import { HomeTab } from './home-tabs';

// Every tab except Home becomes an empty component, so the tests load no screen code and depend
// only on the tabs themselves.
jest.mock('./lazy-screen', () => ({ lazyScreen: () => () => null }));

test('the shopper finds the same tab again when the app has been configured anew', async () => {
  initAppInfo();
  setAppInfo({ country: 'IN', city: 'Bengaluru', locality: 'Indiranagar', pincode: '560038' });
  // setTimeout() hands its third argument to resolve, so the configuration arrives after 50 ms and
  // is pending for a while.
  const init = () => new Promise((resolve) => setTimeout(resolve, 50, { country: 'IN', city: 'Bengaluru', store_id: '1' }));
  await openScreen(HomeTab, 'Terms', { answers: { init } });
  fireEvent.click(await screen.findByTestId('Account'));
  await act(refreshApp);
  expect((await screen.findByTestId('Account')).getAttribute('aria-selected')).toBe('true');
});

test('stores that could not be had after a checkout are asked for again at the next tab', async () => {
  initAppInfo();
  setAppInfo({ country: 'IN', city: 'Bengaluru', locality: 'Indiranagar', pincode: '560038' });
  const answers = { init: { country: 'IN', city: 'Bengaluru', store_id: '1' }, saveBillingAddress: { address_id: '9' }, setLocation: new Error('lost') };
  const { answer, asked } = await openScreen(HomeTab, 'Terms', { answers });
  await screen.findByTestId('Account');
  await act(() => runMutation(saveAddress, { address: { entity_id: '9', street4: 'Domlur', city: 'Bengaluru', postcode: '560071' } as never }));
  fireEvent.click(screen.getByTestId('Account'));
  // The failing request must have gone out before the answer changes, or the first attempt could
  // succeed and nothing would be repeated.
  await waitFor(() => expect(asked('setLocation')).toHaveLength(1));
  answer({ setLocation: { express_store_info: null } });
  await waitFor(() => expect(store.get(loaderReadAtom)).toBe(false));
  fireEvent.click(screen.getByTestId('Favorites'));
  await waitFor(() => expect(store.get(locationInfoReadAtom).locality).toBe('Domlur'));
});
