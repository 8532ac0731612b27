/** Returns at most `limit` offers, and whether others were left out. An extra discount counts as an offer. A limit of 0 means no limit. */
export function limitOffers<Offer>(
  offers: readonly Offer[],
  limit: number,
  hasExtraDiscount: boolean,
): { shown: Offer[]; hasOthers: boolean } {
  if (limit === 0) return { shown: [...offers], hasOthers: false };
  const maxOffers = Math.max(0, hasExtraDiscount ? limit - 1 : limit);
  return { shown: offers.slice(0, maxOffers), hasOthers: offers.length > maxOffers };
}
