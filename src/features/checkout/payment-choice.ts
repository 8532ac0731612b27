import { PaymentCodes, getDefaultPaymentOption, type PaymentMethod } from './payment-methods';

interface Choice {
  methods: readonly PaymentMethod[] | undefined;
  /** The code that the shopper chose. */
  chosen: string | null;
  isCardPromotion: boolean;
}

/** The methods to choose from, and the one that holds: a single one is taken without a choice. */
export function getPaymentChoice({ methods = [], chosen, isCardPromotion }: Choice): { offered: PaymentMethod[]; selected: PaymentMethod | null } {
  const offered = methods.filter(({ code }) => !isCardPromotion || code !== PaymentCodes.CASH_ON_DELIVERY);
  const [first, ...others] = offered;
  if (!first || !others.length) return { offered, selected: first ?? null };
  return { offered, selected: offered.find(({ code }) => code === chosen) ?? getDefaultPaymentOption(offered) };
}
