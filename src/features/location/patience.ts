import { withinTime } from '@/core/result';

const PATIENCE_MS = 10_000;

/** For answers that only spare the shopper a search: by then it is quicker by hand, and a late one changes nothing. */
export const inGoodTime = <Answer>(work: Promise<Answer>): Promise<Answer> => withinTime(PATIENCE_MS, work);
