import { useNavigation } from '@react-navigation/native';

import { store } from '@/core/atoms';
import { getNavigatorState } from '@/core/navigator-state';
import type { RouteParams } from '@/core/routes';
import { authReturnRouteReadAtom, authReturnRouteWriteAtom } from '@/state/auth-return-route';

import { openRoute } from '../open-route';

/** Forgotten at every end of a sign-in, so that no later one leads to it. */
const clearReturnRoute = () => store.set(authReturnRouteWriteAtom, null);

interface OpenRoutes {
  index?: number;
  routes: { name: string; params?: object; state?: OpenRoutes }[];
}

/** A sheet stands beside the navigator and sees the home tabs as one page: the way back leads to the tab in front. */
function getRouteInFront(state: OpenRoutes | undefined): OpenRoutes['routes'][number] | undefined {
  const route = state?.routes[state.index ?? 0];
  return route?.name === 'HomeTab' && route.state ? getRouteInFront(route.state) : route;
}

/** Sends a guest to sign in, and the customer back to where that was needed. */
export function useAuthNavigation() {
  const navigation = useNavigation();

  function navigateToSignIn(params?: RouteParams['SignIn']): void {
    const route = getRouteInFront(getNavigatorState(navigation));
    // The second press of two: the way back would lead to the sign-in itself.
    if (route?.name === 'SignIn') return;
    if (route) store.set(authReturnRouteWriteAtom, { screenName: route.name, params: route.params });
    navigation.navigate('SignIn', { from: route?.name, ...params });
  }

  function navigateBackAfterAuth(fallback?: string): void {
    const route = store.get(authReturnRouteReadAtom);
    clearReturnRoute();
    openRoute(navigation, route?.screenName ?? fallback ?? 'Home', route?.params);
  }

  return { navigateToSignIn, navigateBackAfterAuth, clearReturnRoute };
}
