import { getDefaultPaymentOption, type PaymentMethod } from './payment-methods';

/** Returns the payment method in use: the only one, the customer's choice while it is offered, or else the default. */
export function getPaymentChoice(offered: PaymentMethod[], chosen: string | null): PaymentMethod | null {
  const [first, ...others] = offered;
  if (!first || !others.length) return first ?? null;
  return offered.find(({ code }) => code === chosen) ?? getDefaultPaymentOption(offered);
}
