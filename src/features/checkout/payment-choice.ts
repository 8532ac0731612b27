import { getDefaultPaymentOption, type PaymentMethod } from './payment-methods';

/** The method that holds: a single one is taken without a choice, and what `chosen` names while it is offered. */
export function getPaymentChoice(offered: PaymentMethod[], chosen: string | null): PaymentMethod | null {
  const [first, ...others] = offered;
  if (!first || !others.length) return first ?? null;
  return offered.find(({ code }) => code === chosen) ?? getDefaultPaymentOption(offered);
}
