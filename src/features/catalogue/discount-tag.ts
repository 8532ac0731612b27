import type { AppInitResponse } from '@/core/records/app-init';
import type { Flag } from '@/core/records/server-values';
import { useDiscountTagConfig } from '@/state/app-init';

const DEFAULT_MIN_PERCENTAGE = 15;
const DAILY_STORE_MIN_PERCENTAGE = 2;

interface Discount {
  discountPercentage: number;
  isKlvd?: Flag;
}

/** Returns whether a discount is large enough for a tag on the product card. */
export function canShowDiscountTag(config: AppInitResponse['discount_tag_config_v2'], { discountPercentage, isKlvd }: Discount): boolean {
  if (isKlvd) return discountPercentage >= DAILY_STORE_MIN_PERCENTAGE;
  // If an active configuration has no minimum percentage, only KLV Daily products have tags.
  return discountPercentage >= (config?.active ? Number(config.min_discount_percentage ?? Infinity) : DEFAULT_MIN_PERCENTAGE);
}

export const useCanShowDiscountTag = (discount: Discount): boolean => canShowDiscountTag(useDiscountTagConfig(), discount);
