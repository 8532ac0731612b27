import { useEffect, useState } from 'react';

import { useGetCartTotal } from '@/state/cart';
import { useGetProgressiveOffer, type ProgressiveOffer } from '@/state/progressive-offers';

const SUCCESS_MS = 2000;

interface CartOffers {
  total: number;
  /** Threshold of the last unlocked offer, or null if no offer is unlocked yet or if all are. */
  reached: number | null;
  /** Threshold of the next offer, or null once all offers are unlocked. */
  nearest: number | null;
  final: number;
}

interface Progress {
  nearest: number | null;
  /** True while an unlocked offer is announced, instead of the progress to the next offer. */
  isUnlocked: boolean;
  /** True if the announcement started while the screen was open. This starts the confetti, once per launch. */
  isNewlyUnlocked: boolean;
}

/** Returns the offer progress after a cart change. `before` is null on the first call. */
export function updateProgress(before: Progress | null, { total, reached, nearest, final }: CartOffers): Progress {
  if (!before) return { nearest, isUnlocked: total >= final, isNewlyUnlocked: false };
  if (before.nearest === nearest) return before;
  // The next threshold also changes when an offer no longer applies. For example, a membership plan in the cart removes the offer
  // for free shipping. Therefore, check which offer the cart total has reached.
  const isUnlocked = total >= final || (before.nearest !== null && reached !== null && reached >= before.nearest);
  return { nearest, isUnlocked, isNewlyUnlocked: isUnlocked };
}

/** Returns the progress from the previous offer's threshold to this offer's, in percent. */
export function getFilledPercentage({ threshold, previous_offer }: ProgressiveOffer, total: number): number {
  const start = previous_offer?.threshold ?? 0;
  return threshold > start ? Math.min(100, Math.max(0, ((total - start) / (threshold - start)) * 100)) : 0;
}

/**
 * Tracks the offer progress on one screen. Announces an unlocked offer briefly, then shows the progress to the next offer.
 * After the last offer, the announcement stays.
 */
function useOfferProgress(cartOffers: CartOffers | null) {
  const [progress, setProgress] = useState<Progress | null>(null);
  const current = cartOffers ? updateProgress(progress, cartOffers) : progress;
  if (current !== progress) setProgress(current);

  const isTemporary = Boolean(current?.isUnlocked && current.nearest !== null);
  useEffect(() => {
    if (!isTemporary) return undefined;
    const end = () => setProgress((last) => last && { ...last, isUnlocked: false, isNewlyUnlocked: false });
    const timer = setTimeout(end, SUCCESS_MS);
    return () => clearTimeout(timer);
  }, [isTemporary]);

  return { isUnlocked: Boolean(current?.isUnlocked), isNewlyUnlocked: Boolean(current?.isNewlyUnlocked) };
}

/**
 * Returns the next offer to unlock or, if all offers are unlocked, the last one. While `isUnlocked` is true, the footer announces an
 * unlocked offer.
 */
export function useCartOffer() {
  const total = useGetCartTotal();
  const { nearestOffer, finalOffer } = useGetProgressiveOffer();
  const progress = useOfferProgress(
    finalOffer && {
      total,
      reached: nearestOffer?.previous_offer?.threshold ?? null,
      nearest: nearestOffer?.threshold ?? null,
      final: finalOffer.threshold,
    },
  );
  return { offer: nearestOffer ?? finalOffer, total, ...progress };
}
