import { CommonActions, type NavigationAction } from '@react-navigation/native';

import { getNavigatorState } from '@/core/navigator-state';
import { TABS, type RouteParams } from '@/core/routes';

interface Navigator {
  getParent(): Navigator | undefined;
  dispatch(action: NavigationAction): void;
}

function rootOf(navigation: unknown): Navigator {
  let root = navigation as Navigator;
  for (let parent = root.getParent(); parent; parent = parent.getParent()) root = parent;
  return root;
}

/**
 * Returns the route of a screen. If the navigator doesn't have the screen at the moment, returns the initial screen of the app instead.
 * For example, there is no home screen while the delivery location is unknown.
 */
function findRoute(root: Navigator, name: string): { name: string; exists: boolean } {
  const names = getNavigatorState(root)?.routeNames ?? [];
  return names.includes(name) ? { name, exists: true } : { name: names[0] ?? '', exists: false };
}

/** Opens a screen or a home tab. If it is in the stack already, goes back to it instead of adding it again. */
export function openRoute(navigation: unknown, name: string, params?: object): void {
  const root = rootOf(navigation);
  const isTab = name in TABS;
  const route = findRoute(root, isTab ? 'HomeTab' : name);
  const given = isTab ? { screen: name, params } : params;
  root.dispatch(CommonActions.navigate(route.name, route.exists ? given : undefined, { pop: true }));
}

/** Opens a screen and removes all others from the stack, so that there is no back navigation. */
export function resetTo(navigation: unknown, name: keyof RouteParams): void {
  const root = rootOf(navigation);
  root.dispatch(CommonActions.reset({ index: 0, routes: [{ name: findRoute(root, name).name }] }));
}
