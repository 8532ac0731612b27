import type { NavigationState } from '@react-navigation/native';

import { TABS } from '@/core/routes';

interface Navigator {
  getState(): NavigationState | undefined;
  getParent(): Navigator | undefined;
  navigate: (name: never, params: never) => void;
}

/**
 * Opens a page or a home tab. One that doesn't exist at the moment, such as the home page of a shopper without a
 * delivery place, gives way to the page that the app would open with.
 */
export function openRoute(navigation: unknown, name: string, params?: object): void {
  let root = navigation as Navigator;
  for (let parent = root.getParent(); parent; parent = parent.getParent()) root = parent;
  const [route, given] = name in TABS ? ['HomeTab', { screen: name, params }] : [name, params];
  const names = root.getState()?.routeNames ?? [];
  if (names.includes(route)) root.navigate(route as never, given as never);
  else root.navigate(names[0] as never, undefined as never);
}
