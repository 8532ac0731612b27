import { NavigationContainer, createNavigationContainerRef } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { QueryClientProvider } from '@tanstack/react-query';
import { act, configure, render } from '@testing-library/react';
import type { ComponentType } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import type { RouteParams } from '@/core/routes';
import { ToastHost } from '@/design-system/toast-host';
import { queryClient } from '@/state/query-client';

import { mockServer, type MockResponses } from './mock-server';

// `npm test` builds the browser app at the same time, which slows the tests down.
configure({ asyncUtilTimeout: 5_000 });

const Stack = createNativeStackNavigator<RouteParams>();
const EmptyScreen = () => null;

/**
 * Renders a screen above an empty `HomeTab`, with the providers that it needs and a mocked server. `otherRoutes`
 * are routes that the screen may navigate to.
 */
export async function openScreen<Name extends keyof RouteParams>(
  Screen: ComponentType,
  name: Name,
  {
    params,
    responses = {},
    otherRoutes = [],
  }: { params?: RouteParams[Name]; responses?: MockResponses; otherRoutes?: (keyof RouteParams)[] } = {},
) {
  const server = mockServer(responses);
  const navigation = createNavigationContainerRef<RouteParams>();
  queryClient.clear();
  const view = render(
    <QueryClientProvider client={queryClient}>
      <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
        <NavigationContainer ref={navigation}>
          <Stack.Navigator>
            {(['HomeTab', ...otherRoutes] as const).map((each) => (
              <Stack.Screen key={each} name={each} component={EmptyScreen} />
            ))}
            <Stack.Screen name={name} component={Screen} />
          </Stack.Navigator>
        </NavigationContainer>
        <ToastHost />
      </SafeAreaInsetsContext>
    </QueryClientProvider>,
  );
  await act(async () => navigation.navigate(...([name, params] as never)));
  return { ...view, ...server, navigation, route: () => navigation.getCurrentRoute() };
}
