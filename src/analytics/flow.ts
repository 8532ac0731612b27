/**
 * Customers can enter an address during onboarding and at checkout. Both flows share many events, which have no field for the
 * flow. Therefore, the names of these events get a prefix at checkout.
 */
export const defaultAnalyticsFlow = 'onboarding';

export const isCheckoutFlow = (flow: string | null | undefined): boolean => flow === 'checkout';

export const withFlowPrefix = (eventName: string, flow: string | null | undefined): string =>
  isCheckoutFlow(flow) ? `checkout_${eventName}` : eventName;
