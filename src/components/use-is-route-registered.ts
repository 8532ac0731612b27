import { useNavigation, type NavigationState } from '@react-navigation/native';

import type { RouteParams } from '@/core/routes';

interface Navigator {
  getState(): NavigationState | undefined;
  getParent(): Navigator | undefined;
}

/** A control that leads to a screen which does not exist at the moment stays away. */
export function useIsRouteRegistered(name: keyof RouteParams): boolean {
  let navigator: Navigator | undefined = useNavigation() as unknown as Navigator;
  while (navigator) {
    if (navigator.getState()?.routeNames.includes(name)) return true;
    navigator = navigator.getParent();
  }
  return false;
}
