import type { Amount } from '@/core/records/server-values';

import { getFlashSaleText, getTextBeforeEnd } from './countdown-texts';
import { useTickingText } from './ticker';

export function useFlashSaleCounter({
  startTime,
  duration,
  shouldStart = true,
}: {
  startTime?: string;
  duration?: Amount;
  shouldStart?: boolean;
}): string {
  return useTickingText(() => getFlashSaleText(startTime, duration, Date.now()), shouldStart && Boolean(startTime));
}

export function useCountDownWithEndTime({
  endTime,
  duration,
  format = 'HH[:]mm[:]ss ',
  shouldStart = true,
}: {
  endTime?: string | number;
  /** How many hours before `endTime` the countdown appears. */
  duration: number;
  format?: string;
  shouldStart?: boolean;
}): string {
  return useTickingText(() => getTextBeforeEnd({ endTime, hours: duration, format }, Date.now()), shouldStart && Boolean(endTime));
}
