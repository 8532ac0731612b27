import type { ProductOffer } from './records/app-init';
import { recordsOf, type Id } from './records/server-values';
import { isWithinRegionTime } from './time-format';

interface OfferPart {
  text: string;
  shouldHighlight: boolean;
}

export interface FilteredOffer extends ProductOffer {
  offerParts: OfferPart[];
}

type StyleConfig = ProductOffer['style_config'];

export function canShowOffer({
  offer,
  countryCode,
}: {
  offer: Pick<ProductOffer, 'start_time' | 'end_time' | 'expire_time'> | null | undefined;
  countryCode: string | null | undefined;
}): boolean {
  if (!offer || !countryCode) return false;
  return isWithinRegionTime({ start: offer.start_time, end: offer.end_time || offer.expire_time, countryCode });
}

/** Splits an offer text into plain and highlighted parts. Highlighted parts are written between "{{" and "}}". */
export function parseOfferTemplate(template: unknown): OfferPart[] | null {
  if (typeof template !== 'string' || !template) return null;
  return template.split(/(\{\{.*?\}\})/).map((piece) => {
    const shouldHighlight = piece.startsWith('{{') && piece.endsWith('}}');
    return { text: shouldHighlight ? piece.slice(2, -2) : piece, shouldHighlight };
  });
}

/** Converts IDs to strings, because some servers send them as numbers and others as strings. */
const textsOf = (ids: unknown): string[] => (Array.isArray(ids) ? ids.map(String) : []);
const haveCommonId = (ids: unknown, others: unknown): boolean => {
  const known = new Set(textsOf(others));
  return textsOf(ids).some((id) => known.has(id));
};

export function filterProductOffers({
  offers,
  productId,
  categoryIds,
  availabilities,
  countryCode,
}: {
  offers: ProductOffer[] | null | undefined;
  productId: Id;
  categoryIds: Id[] | null | undefined;
  /** Stores that have the product. */
  availabilities: Id[] | null | undefined;
  countryCode: string;
}): FilteredOffer[] {
  return recordsOf(offers)
    .filter((offer) => {
      if (haveCommonId(offer.exclude_product_id, [productId]) || haveCommonId(offer.exclude_category_id, categoryIds)) return false;
      // An offer with `store_ids` applies to the products of these stores. `product_id` and `category_id` only count in other offers, or
      // if the stores of the product are unknown.
      const applies =
        offer.store_ids?.length && availabilities
          ? haveCommonId(offer.store_ids, availabilities)
          : haveCommonId(offer.product_id, [productId]) || haveCommonId(offer.category_id, categoryIds);
      return applies && canShowOffer({ offer, countryCode });
    })
    .map((offer) => ({ ...offer, offerParts: parseOfferTemplate(offer.offer_template) ?? [] }));
}

export function getTextStylesFromServer(config: StyleConfig) {
  return config?.color ? { color: config.color } : null;
}

export function getHighlightStyles(config: StyleConfig) {
  if (!config?.highlight_color && !config?.show_bold_highlight) return null;
  return {
    ...(config.highlight_color && { color: config.highlight_color }),
    ...(config.show_bold_highlight && { fontWeight: '500' as const }),
  };
}

export function getContainerStyles(config: StyleConfig) {
  if (!config?.background_color && !config?.border_color) return null;
  return {
    ...(config.background_color && { backgroundColor: config.background_color }),
    ...(config.border_color && { borderColor: config.border_color }),
  };
}
