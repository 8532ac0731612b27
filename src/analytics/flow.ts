/**
 * Customers enter an address during onboarding and again at checkout. The flow tells the two apart. It is only visible in
 * the event's name.
 */
export const defaultAnalyticsFlow = 'onboarding';

export const isCheckoutFlow = (flow: string | null | undefined): boolean => flow === 'checkout';

export const withFlowPrefix = (eventName: string, flow: string | null | undefined): string =>
  isCheckoutFlow(flow) ? `checkout_${eventName}` : eventName;
