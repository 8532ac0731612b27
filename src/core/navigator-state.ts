import type { NavigationState } from '@react-navigation/native';

interface Navigator {
  getState(): NavigationState | undefined;
  /** Only the navigation container has this function. Bottom sheets use the container, because they are rendered outside the navigator. */
  getRootState?(): NavigationState | undefined;
}

/**
 * Returns the state of a navigator. For the navigation container, `getState()` is not enough: after a deep link, it returns
 * only the state from the link, without the available routes and the focused route.
 */
export function getNavigatorState(navigation: unknown): NavigationState | undefined {
  const navigator = navigation as Navigator;
  return navigator.getRootState ? navigator.getRootState() : navigator.getState();
}
