import { mutationOptions } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { AppStrings } from '@/core/app-strings';
import { asAnyResponse } from '@/core/records/readers';
import type { Id } from '@/core/records/server-values';
import { rejectIfCustomerChanged } from '@/state/customer';

const texts = AppStrings.orderRating;

/** The server identifies the reasons in these two lists by their index, so don't reorder them. */
export const whatWhenWrongList = [texts.QUALITY_ISSUE, texts.DELIVERY_ISSUE, texts.PACKING_ISSUE, texts.WRONG_MISSING_ITEMS];
export const whatCanWeImproveList = [texts.QUALITY, texts.DELIVERY, texts.PACKAGING];
const NO_REASONS = ['', '', ''];

/** Returns the reasons that a customer can select for a rating. There are none for 0 or 5 stars. */
export function getReasons(rating: number): string[] {
  if (rating === 0 || rating === 5) return [];
  return rating === 4 ? whatCanWeImproveList : whatWhenWrongList;
}

export interface Rating {
  orderId: Id;
  rating: number;
  comment: string;
  reasons: readonly string[];
  /** True if the vegetables came in crates; null if the customer didn't answer. */
  crates: boolean | null;
}

export function generateOrderRatingPayload({ orderId, rating, comment, reasons, crates }: Rating): Record<string, unknown> {
  const offered = getReasons(rating);
  const flags = (offered.length ? offered : NO_REASONS).map((reason, index) => [`val[${index}]`, reasons.includes(reason) ? 1 : 0]);
  return {
    rating,
    source: 'app',
    comment,
    order_id: orderId,
    ...Object.fromEntries(flags),
    ...(crates !== null && { crates: crates ? 1 : 0 }),
  };
}

const post = (endpoint: string, postData: Record<string, unknown>) =>
  rejectIfCustomerChanged(Api.post({ baseURL: apiEndpoints.getCustomerUrl(), endpoint, postData, read: asAnyResponse }));

/** Rates the whole order, or a single product of it if `productId` is set. */
export const submitRatingMutation = mutationOptions({
  mutationFn: ({ productId, ...rating }: Rating & { productId?: Id }) =>
    productId
      ? post('/addProductRating', {
          comment: rating.comment,
          order_id: rating.orderId,
          product_id: productId,
          rating: rating.rating,
          source: 'app',
        })
      : post('/addOrderRating', generateOrderRatingPayload(rating)),
});
