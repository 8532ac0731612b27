import { useEffect, useState } from 'react';

import type { ProgressiveOffer } from '@/state/progressive-offers';

const SUCCESS_MS = 2000;

interface Standing {
  total: number;
  /** The last one that the cart has unlocked, if any. */
  reached: number | null;
  /** What unlocks next; null when everything is unlocked. */
  nearest: number | null;
  final: number;
}

interface Progress {
  nearest: number | null;
  /** An unlocked offer is told in place of the way to the next one. */
  isUnlocked: boolean;
  /** It was unlocked before the shopper's eyes. */
  isNews: boolean;
}

/** What a change of the cart means to the offers. `before` is null when they are seen for the first time. */
export function followOffers(before: Progress | null, { total, reached, nearest, final }: Standing): Progress {
  if (!before) return { nearest, isUnlocked: total >= final, isNews: false };
  if (before.nearest === nearest) return before;
  // An offer that was taken back, such as free delivery for whoever becomes a member, is not won.
  const isUnlocked = total >= final || (before.nearest !== null && reached !== null && reached >= before.nearest);
  return { nearest, isUnlocked, isNews: isUnlocked };
}

/** How much of the way from the last offer to this one is done, in per cent. */
export function getFilledPercentage({ threshold, previous_offer }: ProgressiveOffer, total: number): number {
  const start = previous_offer?.threshold ?? 0;
  return threshold > start ? Math.min(100, Math.max(0, ((total - start) / (threshold - start)) * 100)) : 0;
}

/** Follows the offers of one page. */
export function useOfferProgress(standing: Standing | null) {
  const [progress, setProgress] = useState<Progress | null>(null);
  const current = standing ? followOffers(progress, standing) : progress;
  if (current !== progress) setProgress(current);

  const isPassing = Boolean(current?.isUnlocked && current.nearest !== null);
  useEffect(() => {
    if (!isPassing) return undefined;
    const end = () => setProgress((last) => last && { ...last, isUnlocked: false, isNews: false });
    const timer = setTimeout(end, SUCCESS_MS);
    return () => clearTimeout(timer);
  }, [isPassing]);

  return { isUnlocked: Boolean(current?.isUnlocked), isNews: Boolean(current?.isNews) };
}
