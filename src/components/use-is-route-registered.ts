import { useNavigation, type NavigationState } from '@react-navigation/native';

import type { RouteParams } from '@/core/routes';

interface Navigator {
  getState(): NavigationState | undefined;
  getParent(): Navigator | undefined;
  /** Only what a sheet is given has this one: it stands beside the navigator. */
  getRootState?(): NavigationState | undefined;
}

/** A control that leads to a screen which does not exist at the moment stays away. */
export function useIsRouteRegistered(name: keyof RouteParams): boolean {
  let navigator: Navigator | undefined = useNavigation() as unknown as Navigator;
  while (navigator) {
    // On a page that a link opened, a sheet's own state is no more than what the link says, which names no routes.
    const state = navigator.getRootState ? navigator.getRootState() : navigator.getState();
    if (state?.routeNames.includes(name)) return true;
    navigator = navigator.getParent();
  }
  return false;
}
