import type { NavigationAction, NavigationState, Router } from '@react-navigation/native';

/**
 * Makes navigate() return to a route that is already in the stack, and close the screens above it. push() still adds the
 * same route a second time, for example for a product that was opened from another product.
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
