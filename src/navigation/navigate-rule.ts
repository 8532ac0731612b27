import type { NavigationAction, NavigationState, Router } from '@react-navigation/native';

/**
 * Going to a route that is already in the stack returns to it and closes those above, so that the
 * shopper never piles up copies of a page.
 */
export function returnToOpenRoute<State extends NavigationState, Action extends NavigationAction>(
  router: Router<State, Action>,
): Partial<Router<State, Action>> {
  return {
    getStateForAction(state, action, options) {
      const payload = action.payload as { pop?: boolean } | undefined;
      const adjusted = action.type === 'NAVIGATE' ? { ...action, payload: { ...payload, pop: payload?.pop ?? true } } : action;
      return router.getStateForAction(state, adjusted, options);
    },
  };
}
