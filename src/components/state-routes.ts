import type { NativeStackNavigationProp } from '@react-navigation/native-stack';

import type { RouteParams } from '@/core/routes';

const POLL_MS = 16;
const MAX_WAIT_MS = 2000;

type Navigation = NativeStackNavigationProp<RouteParams>;

/**
 * Calls `open` as soon as the route exists, or gives up after two seconds. Some routes depend on shared state, and exist only after the
 * root stack has re-rendered.
 */
function whenRegistered(navigation: Navigation, name: keyof RouteParams, open: () => void): void {
  const started = Date.now();
  const check = () => {
    if (navigation.getState().routeNames.includes(name)) open();
    else if (Date.now() - started < MAX_WAIT_MS) setTimeout(check, POLL_MS);
  };
  setTimeout(check);
}

export const showNonServiceable = (navigation: Navigation, params: RouteParams['NonServiceableLocationScreen']): void =>
  whenRegistered(navigation, 'NonServiceableLocationScreen', () => navigation.replace('NonServiceableLocationScreen', params));

/** Goes back to the home screen. If the home screen isn't in the stack, it replaces the current screen. */
export const goHome = (navigation: Navigation): void =>
  whenRegistered(navigation, 'HomeTab', () => navigation.popTo('HomeTab', { screen: 'Home' }));
