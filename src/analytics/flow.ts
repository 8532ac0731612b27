/**
 * Customers enter an address during onboarding and again at checkout. The flow says in which of the two an event was
 * logged. There is no field for it: the names of checkout events have a prefix instead.
 */
export const defaultAnalyticsFlow = 'onboarding';

export const isCheckoutFlow = (flow: string | null | undefined): boolean => flow === 'checkout';

export const withFlowPrefix = (eventName: string, flow: string | null | undefined): string =>
  isCheckoutFlow(flow) ? `checkout_${eventName}` : eventName;
