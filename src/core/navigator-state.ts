import type { NavigationState } from '@react-navigation/native';

interface Navigator {
  getState(): NavigationState | undefined;
  /** Only the navigation container has this function. Outside the navigator, `useNavigation()` returns the container. */
  getRootState?(): NavigationState | undefined;
}

/**
 * Returns the state of a navigator. For the navigation container, `getState()` is not enough: until the first navigation, it
 * lacks the available routes and the focused route.
 */
export function getNavigatorState(navigation: unknown): NavigationState | undefined {
  const navigator = navigation as Navigator;
  return navigator.getRootState ? navigator.getRootState() : navigator.getState();
}
