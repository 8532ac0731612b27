/**
 * Customers enter an address in two flows: during onboarding and at checkout. Both flows log the same events, which have no
 * field for the flow. Therefore, the names of checkout events have a prefix.
 */
export const defaultAnalyticsFlow = 'onboarding';

export const isCheckoutFlow = (flow: string | null | undefined): boolean => flow === 'checkout';

export const withFlowPrefix = (eventName: string, flow: string | null | undefined): string =>
  isCheckoutFlow(flow) ? `checkout_${eventName}` : eventName;
