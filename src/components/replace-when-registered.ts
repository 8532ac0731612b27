import type { NativeStackNavigationProp } from '@react-navigation/native-stack';

import type { RouteParams } from '@/core/routes';

const LOOK_AGAIN_MS = 16;
const LONGEST_WAIT_MS = 2000;

/** Opens a route that a change of shared state has just called for: it exists once the root stack is drawn anew. */
export function replaceWhenRegistered<Name extends keyof RouteParams>(
  navigation: NativeStackNavigationProp<RouteParams>,
  name: Name,
  params: RouteParams[Name],
): void {
  const started = Date.now();
  const look = () => {
    if (navigation.getState().routeNames.includes(name)) navigation.replace(name as string as 'NonServiceableLocationScreen', params as object);
    else if (Date.now() - started < LONGEST_WAIT_MS) setTimeout(look, LOOK_AGAIN_MS);
  };
  setTimeout(look);
}
