import { createSetterHook, createValueHook, readWriteAtoms } from '@/core/atoms';
import type { AppInitResponse } from '@/core/records/app-init';
import { asExactNumber, asListOf, asRecord, asFlag, asText } from '@/core/records/readers';
import type { Amount, Flag } from '@/core/records/server-values';

import { useFreeShippingMeterConfig, useFreeShippingMinAmount } from './app-init';
import { useGetCartTotal, useIsCartIsLoading, useIsKlvdProductOnlyPurchase, useIsVirtualProductOnlyPurchase } from './cart';
import { getFreeShippingOffer, useHasFreeShipping } from './free-shipping';

type StoredOffers = NonNullable<AppInitResponse['progressive_offers_v2']>;

/** Offers that customers unlock with a higher cart total. */
export const [__progressiveOfferAtom, progressiveOfferReadAtom, progressiveOfferWriteAtom] = readWriteAtoms<StoredOffers | null>(null);
export const useGetProgressiveOfferAtom = createValueHook(progressiveOfferReadAtom);
export const useSetProgressiveOfferAtom = createSetterHook(progressiveOfferWriteAtom);

export interface ProgressiveOffer {
  type?: string;
  icon?: string | null;
  /** The cart total that unlocks the offer. */
  threshold: number;
  /** "{X}" is replaced with the missing amount. */
  message?: string;
  successMessage?: string;
  /** The part of `message` and `successMessage` that is highlighted. */
  offerText?: string;
  sub_message?: string;
  /** True if the offer doesn't apply to carts that contain only KLV Daily products. */
  klv_only?: Flag;
  /** True if the offer doesn't apply to customers who already have free shipping, such as members. */
  non_vip_only?: Flag;
  /** True if the offer doesn't apply while the cart is empty or contains only a membership plan. */
  non_virtual_only?: Flag;
  /** The offer that is unlocked before this one. */
  previous_offer?: ProgressiveOffer | null;
}

const asOffers = asListOf(
  asRecord(
    {
      type: asText,
      icon: asText,
      // An offer without a numeric threshold could never be unlocked.
      threshold: asExactNumber,
      message: asText,
      successMessage: asText,
      offerText: asText,
      sub_message: asText,
      klv_only: asFlag,
      non_vip_only: asFlag,
      non_virtual_only: asFlag,
    },
    ['threshold'],
  ),
);

/** The free shipping limit and the cart promotion. The server's list of offers doesn't contain them. */
interface CartTargets {
  freeShippingFrom?: Amount;
  promotion?: AppInitResponse['cart_promotion_progress_bar'];
}

/** Returns the free shipping limit or, if there is none, the cart promotion as an offer. */
function getShippingOrPromotionOffer({ freeShippingFrom, promotion }: CartTargets): ProgressiveOffer | null {
  const freeShipping = getFreeShippingOffer(freeShippingFrom);
  if (freeShipping) return freeShipping;
  const target = asExactNumber(promotion?.target_amount);
  if (target === undefined) return null;
  return {
    type: 'Percentage Discount',
    icon: null,
    threshold: target,
    message: promotion?.progress_msg,
    successMessage: promotion?.success_msg,
    non_virtual_only: true,
  };
}

/**
 * Returns all offers, including free shipping or the cart promotion, lowest threshold first. Empty without a configuration
 * from the server.
 */
export function getProgressiveOffers(stored: StoredOffers | null, targets: CartTargets): ProgressiveOffer[] {
  if (!stored) return [];
  const offer = getShippingOrPromotionOffer(targets);
  return [...(asOffers(stored.offers) ?? []), ...(offer ? [offer] : [])].sort((one, other) => one.threshold - other.threshold);
}

interface CartConditions {
  hasOnlyDailyProducts: boolean;
  hasNoProducts: boolean;
  hasFreeShipping: boolean;
}

/** Returns the offers that apply to this cart. `previous_offer` is the applicable offer with the next lower threshold. */
export function getApplicableOffers(offers: ProgressiveOffer[], conditions: CartConditions): ProgressiveOffer[] {
  return offers
    .filter(
      (offer) =>
        !(offer.klv_only && conditions.hasOnlyDailyProducts) &&
        !(offer.non_virtual_only && conditions.hasNoProducts) &&
        !(offer.non_vip_only && conditions.hasFreeShipping),
    )
    .map((offer, index, applicable) => ({ ...offer, previous_offer: applicable[index - 1] ?? null }));
}

export function useProgressiveOffers(): ProgressiveOffer[] {
  const stored = useGetProgressiveOfferAtom();
  const freeShippingFrom = useFreeShippingMinAmount();
  const promotion = useFreeShippingMeterConfig();
  return getProgressiveOffers(stored, { freeShippingFrom, promotion });
}

export function useGetFilteredProgressiveOffer(): ProgressiveOffer[] {
  const isLoading = useIsCartIsLoading();
  const offers = useProgressiveOffers();
  const hasOnlyDailyProducts = useIsKlvdProductOnlyPurchase();
  const hasNoProducts = useIsVirtualProductOnlyPurchase();
  const hasFreeShipping = useHasFreeShipping();
  if (isLoading) return [];
  return getApplicableOffers(offers, { hasOnlyDailyProducts, hasNoProducts, hasFreeShipping });
}

export const useCanShowProgressiveOffers = (): boolean => useGetFilteredProgressiveOffer().length > 0;

/** Returns the next offer to unlock, which is null if all are unlocked, and the offer with the highest threshold. */
export function findNextOffers(offers: ProgressiveOffer[], total: number) {
  return { nearestOffer: offers.find(({ threshold }) => threshold > total) ?? null, finalOffer: offers.at(-1) ?? null };
}
export function useGetProgressiveOffer() {
  return findNextOffers(useGetFilteredProgressiveOffer(), useGetCartTotal());
}
