import type { NavigationState } from '@react-navigation/native';

interface Navigator {
  getState(): NavigationState | undefined;
  /** Only the navigation object of a bottom sheet has this function, because sheets are rendered next to the navigator. */
  getRootState?(): NavigationState | undefined;
}

/**
 * Returns the state of a navigator. For a bottom sheet, this is the root state. After a deep link, the sheet's own state
 * would contain only the link, without the available routes and the focused one.
 */
export function getNavigatorState(navigation: unknown): NavigationState | undefined {
  const navigator = navigation as Navigator;
  return navigator.getRootState ? navigator.getRootState() : navigator.getState();
}
