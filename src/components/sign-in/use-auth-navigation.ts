import { useNavigation } from '@react-navigation/native';

import { store } from '@/core/atoms';
import { getNavigatorState } from '@/core/navigator-state';
import type { RouteParams } from '@/core/routes';
import { authReturnRouteReadAtom, authReturnRouteWriteAtom } from '@/state/auth-return-route';

import { openRoute } from '../open-route';

/** Forgets the screen to return to. Has to be called whenever a sign-in ends, so that the next sign-in doesn't return to this screen. */
const clearReturnRoute = () => store.set(authReturnRouteWriteAtom, null);

interface NavigatorState {
  index?: number;
  routes: { name: string; params?: object; state?: NavigatorState }[];
}

/** Returns the focused route. For the route that contains the home tabs, returns the focused tab instead. */
function getFocusedRoute(state: NavigatorState | undefined): NavigatorState['routes'][number] | undefined {
  const route = state?.routes[state.index ?? 0];
  return route?.name === 'HomeTab' && route.state ? getFocusedRoute(route.state) : route;
}

/** Returns functions that open the sign-in screen and, after the sign-in, return to the screen that was open before. */
export function useAuthNavigation() {
  const navigation = useNavigation();

  function navigateToSignIn(params?: RouteParams['SignIn']): void {
    const route = getFocusedRoute(getNavigatorState(navigation));
    // Ignores the second tap of a double tap. The customer would otherwise return to the sign-in screen itself.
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
