import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { initAppInfo } from '@/core/app-info';
import { refreshApp } from '@/features/launch/refresh-app';
import { setAppInfo } from '@/features/location/app-info';

import { HomeTab } from './home-tabs';

jest.mock('./lazy-screen', () => ({ lazyScreen: () => () => null }));

test('the shopper finds the same tab again when the app has been configured anew', async () => {
  initAppInfo();
  setAppInfo({ country: 'IN', city: 'Bengaluru', locality: 'Indiranagar', pincode: '560038' });
  const init = () => new Promise((resolve) => setTimeout(resolve, 50, { country: 'IN', city: 'Bengaluru', store_id: '1' }));
  await openScreen(HomeTab, 'Terms', { answers: { init } });
  fireEvent.click(await screen.findByTestId('Account'));
  await act(refreshApp);
  expect((await screen.findByTestId('Account')).getAttribute('aria-selected')).toBe('true');
});
