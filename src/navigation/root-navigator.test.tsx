import { NavigationContainer, createNavigationContainerRef } from '@react-navigation/native';
import { QueryClientProvider } from '@tanstack/react-query';
import { act, render } from '@testing-library/react';

import { serve } from '#test/serve';
import { initAppInfo } from '@/core/app-info';
import { store } from '@/core/cells';
import type { RouteParams } from '@/core/routes';
import { forceLocalitySelectionWriteAtom, setAppInfo } from '@/features/location/app-info';
import { queryClient } from '@/state/query-client';

import { RootNavigator } from './root-navigator';

jest.mock('./home-tabs', () => ({ HomeTab: () => null }));

const navigation = createNavigationContainerRef<RouteParams>();
const opened = () => navigation.getRootState()?.routes.map(({ name }) => name);
const go = (name: keyof RouteParams) => act(async () => navigation.navigate(name as never));

test('the stack holds each page once, and none from before the shop closed', async () => {
  serve({});
  initAppInfo();
  setAppInfo({ country: 'IN', city: 'Bengaluru', locality: 'Indiranagar', pincode: '560038' });
  render(
    <QueryClientProvider client={queryClient}>
      <NavigationContainer ref={navigation}>
        <RootNavigator />
      </NavigationContainer>
    </QueryClientProvider>,
  );
  for (const name of ['AccountPrivacy', 'Terms', 'AccountPrivacy'] as const) await go(name);
  expect(opened()).toEqual(['HomeTab', 'AccountPrivacy']);

  await act(async () => store.set(forceLocalitySelectionWriteAtom, true));
  expect(opened()).toEqual(['HomeLocalitySelection']);
});
