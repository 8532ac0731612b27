/** Which offers get a box, and whether any were left out. An extra discount takes the first box. */
export function chooseOffers<Offer>(
  offers: readonly Offer[],
  limit: number,
  hasExtraDiscount: boolean,
): { shown: Offer[]; hasOthers: boolean } {
  if (limit === 0) return { shown: [...offers], hasOthers: false };
  const room = Math.max(0, hasExtraDiscount ? limit - 1 : limit);
  return { shown: offers.slice(0, room), hasOthers: offers.length > room };
}
