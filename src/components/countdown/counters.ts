import { parseTimeAsDateObject } from '@/core/time-format';
import type { Amount } from '@/core/records/server-values';
import { useCountryCode } from '@/state/app-init';

import { getFlashSaleText, getTextBeforeEnd, getTextSinceStart } from './countdown-texts';
import { useTickingText } from './ticker';

interface Counter {
  shouldStart?: boolean;
  format?: string;
}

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

export function useCountDownWithStartTime({
  startTime,
  duration,
  durationUnit = 'hour',
  format = 'HH[h] mm[m] ss[s]',
  shouldStart = true,
}: Counter & { startTime?: string; duration: number; durationUnit?: 'hour' | 'minute' }): string {
  const countryCode = useCountryCode();
  return useTickingText(
    () => getTextSinceStart({ startTime, duration, durationUnit, format }, parseTimeAsDateObject('', countryCode)),
    shouldStart && Boolean(startTime),
  );
}

export function useCountDownWithEndTime({
  endTime,
  duration,
  format = 'HH[:]mm[:]ss ',
  shouldStart = true,
}: Counter & { endTime?: string; duration: number }): string {
  return useTickingText(
    () => getTextBeforeEnd({ endTime, hours: duration, format }, Date.now()),
    shouldStart && Boolean(endTime),
  );
}
