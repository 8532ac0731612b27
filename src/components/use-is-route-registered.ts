import { useNavigation } from '@react-navigation/native';

import { getNavigatorState } from '@/core/navigator-state';
import type { RouteParams } from '@/core/routes';

interface Navigator {
  getParent(): Navigator | undefined;
}

/** Returns whether a navigator has this screen at the moment. If not, the menu hides the row that opens it. */
export function useIsRouteRegistered(name: keyof RouteParams): boolean {
  let navigator: Navigator | undefined = useNavigation() as unknown as Navigator;
  while (navigator) {
    if (getNavigatorState(navigator)?.routeNames.includes(name)) return true;
    navigator = navigator.getParent();
  }
  return false;
}
