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
 * A page that doesn't exist at the moment, such as the home page of a shopper without a delivery place, gives way to
 * the one that the app would open with.
 */
function existing(root: Navigator, name: string): { name: string; isThere: boolean } {
  const names = getNavigatorState(root)?.routeNames ?? [];
  return names.includes(name) ? { name, isThere: true } : { name: names[0] ?? '', isThere: false };
}

/** Opens a page or a home tab; one that is open already comes back, so that it is not stacked twice. */
export function openRoute(navigation: unknown, name: string, params?: object): void {
  const root = rootOf(navigation);
  const isTab = name in TABS;
  const route = existing(root, isTab ? 'HomeTab' : name);
  const given = isTab ? { screen: name, params } : params;
  root.dispatch(CommonActions.navigate(route.name, route.isThere ? given : undefined, { pop: true }));
}

/** Opens a page from which no way leads back. */
export function restartFrom(navigation: unknown, name: keyof RouteParams): void {
  const root = rootOf(navigation);
  root.dispatch(CommonActions.reset({ index: 0, routes: [{ name: existing(root, name).name }] }));
}
