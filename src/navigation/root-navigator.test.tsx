import { NavigationContainer, createNavigationContainerRef } from '@react-navigation/native';
import { QueryClientProvider } from '@tanstack/react-query';
import { act, cleanup, render } from '@testing-library/react';

import { mockServer } from '#test/mock-server';
import { initAppInfo } from '@/core/app-info';
import { store } from '@/core/atoms';
import type { LocationInfo } from '@/core/records/location';
import type { RouteParams } from '@/core/routes';
import { forceLocalitySelectionWriteAtom, setAppInfo } from '@/features/location/location-state';
import { appDataWriteAtom } from '@/state/app-init';
import { queryClient } from '@/state/query-client';

import { RootNavigator } from './root-navigator';

jest.mock('./home-tabs', () => ({ HomeTab: () => null }));

afterEach(cleanup);

const navigation = createNavigationContainerRef<RouteParams>();
const opened = () => navigation.getRootState()?.routes.map(({ name }) => name);
const go = (name: keyof RouteParams) => act(async () => navigation.navigate(name as never));

function open(location: Partial<LocationInfo>): void {
  mockServer({});
  initAppInfo();
  setAppInfo(location);
  render(
    <QueryClientProvider client={queryClient}>
      <NavigationContainer ref={navigation}>
        <RootNavigator />
      </NavigationContainer>
    </QueryClientProvider>,
  );
}

test('navigate() returns to a screen that is already in the stack', async () => {
  open({ country: 'IN', city: 'Bengaluru', locality: 'Indiranagar', pincode: '560038' });
  for (const name of ['AccountPrivacy', 'Terms', 'AccountPrivacy'] as const) await go(name);
  expect(opened()).toEqual(['HomeTab', 'AccountPrivacy']);
});

test('the stack is cleared when the location has to be selected again', async () => {
  open({ country: 'IN', city: 'Bengaluru', locality: 'Indiranagar', pincode: '560038' });
  await go('Terms');
  await act(async () => store.set(forceLocalitySelectionWriteAtom, true));
  expect(opened()).toEqual(['HomeLocalitySelection']);
});

test('no screen is left below the home tabs after a location in a GCC country was selected', async () => {
  store.set(appDataWriteAtom, { data: { country: 'AE', city: 'UAE' }, merge: false });
  open({ country: 'AE', city: 'UAE', subcity: 'Dubai', locality: 'Deira', pincode: '999999' });
  await act(async () => store.set(forceLocalitySelectionWriteAtom, true));
  expect(opened()).toEqual(['HomeCitySelection']);
  await go('HomeLocalitySelection');
  await act(async () => store.set(forceLocalitySelectionWriteAtom, false));
  expect(opened()).toEqual(['HomeTab']);
});
