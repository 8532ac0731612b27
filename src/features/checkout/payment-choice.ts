import { getDefaultPaymentOption, type PaymentMethod } from './payment-methods';

/** Returns the selected payment method. If several are offered, this is the customer's choice, or else the default method. */
export function getPaymentChoice(offered: PaymentMethod[], selected: string | null): PaymentMethod | null {
  const [first, ...others] = offered;
  if (!first || !others.length) return first ?? null;
  return offered.find(({ code }) => code === selected) ?? getDefaultPaymentOption(offered);
}
