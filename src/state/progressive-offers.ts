import { cellFamily, reading, writing } from '@/core/cells';
import type { AppInitAnswer } from '@/core/records/app-init';

type ProgressiveOffers = NonNullable<AppInitAnswer['progressive_offers_v2']>;

/** Rewards that the cart unlocks as it grows. */
export const [__progressiveOfferAtom, progressiveOfferReadAtom, progressiveOfferWriteAtom] =
  cellFamily<ProgressiveOffers | null>(null);
export const useGetProgressiveOfferAtom = reading(progressiveOfferReadAtom);
export const useSetProgressiveOfferAtom = writing(progressiveOfferWriteAtom);
