import type { NavigationState } from '@react-navigation/native';

interface Navigator {
  getState(): NavigationState | undefined;
  /** Only what a sheet is given has this one: it stands beside the navigator. */
  getRootState?(): NavigationState | undefined;
}

/**
 * What a navigator has open. On a page that a link opened, a sheet's own state is no more than what the link says: it
 * tells neither which routes there are nor which one is in front.
 */
export function getNavigatorState(navigation: unknown): NavigationState | undefined {
  const navigator = navigation as Navigator;
  return navigator.getRootState ? navigator.getRootState() : navigator.getState();
}
