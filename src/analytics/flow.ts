/**
 * The address steps are reached while a shopper first arrives and again at checkout. The flow that travels with a step
 * tells the two apart; it only ever shows in the event's name.
 */
export const defaultAnalyticsFlow = 'onboarding';

export const isCheckoutFlow = (flow: string | null | undefined): boolean => flow === 'checkout';

export const withFlowPrefix = (eventName: string, flow: string | null | undefined): string =>
  isCheckoutFlow(flow) ? `checkout_${eventName}` : eventName;
