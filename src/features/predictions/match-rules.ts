import dayjs from 'dayjs';

import { isNowAfterTargetTime, isNowBeforeTargetTime, isToday, isTomorrow } from '@/state/store-slots';

import type { PredictionHistoryItem, PredictionMatchItem } from './prediction-records';

type Maybe<T> = T | null | undefined;

// The server sends the times of matches without a time zone. They are read in the time zone of the device.

export const hasPredictionOpened = ({ predict_start: start }: PredictionMatchItem): boolean => isNowAfterTargetTime(start);
export const isMatchExpired = (match: Maybe<PredictionMatchItem>): boolean => isNowAfterTargetTime(match?.predict_end);

export const canPredictMatch = (match: PredictionMatchItem): boolean =>
  !match.saved_prediction && hasPredictionOpened(match) && isNowBeforeTargetTime(match.predict_end);

/** Returns true if the customer has predicted `match` or can no longer do so, so that the matches after it can be shown. */
export const canShowUpcomingMatches = (match: Maybe<PredictionMatchItem>): boolean =>
  Boolean(Number(match?.saved_prediction)) || isMatchExpired(match);

export const getFormattedPredictionDate = (date: string): string => dayjs(date).format('D MMM YYYY');

function formatEventTime(event: string, time: string | undefined): string {
  if (!time) return '';
  const moment = dayjs(time);
  if (isToday(time)) return `${event} at ${moment.format('h:mm A')}`;
  if (isTomorrow(time)) return `${event} tomorrow at ${moment.format('h:mm A')}`;
  return `${event} on ${moment.format('D MMM [at] h:mm A')}`;
}
export const getMatchTimingMessage = ({ start_time: start }: PredictionMatchItem): string => formatEventTime('Starts', start);
export const getPredictionTimingMessage = ({ predict_start: start }: PredictionMatchItem): string =>
  formatEventTime('Prediction unlocks', start);

export function getPredictionStreakMessage({ match, currency }: { match: PredictionMatchItem; currency: string }): string {
  const { streak = NaN, cashback } = match;
  if (cashback === undefined) return '';
  const prize = `${currency}${cashback} Kelcoin`;
  if (streak === 0) return `Win ${prize}`;
  return streak > 0 ? `You are on a streak. Chance to win  ${prize}` : '';
}

/** Returns the texts about the result of a prediction. The text about a win is separate, because it is highlighted. */
export function getPredictionOutcome(
  { option, result, cashback_won: won = 0, cashback_lost: lost = 0 }: PredictionHistoryItem,
  currency: string,
): { won: string; others: string[] } {
  const isWrong = Boolean(result) && won === 0 && lost === 0 && option !== result;
  return {
    won: won > 0 ? `You won ${currency} ${won} Kelcoin` : '',
    others: [
      ...(lost > 0 ? [`Wrong prediction. You lost ${currency} ${lost} Kelcoin`] : []),
      ...(result ? [] : ['Result awaited']),
      ...(isWrong ? ['Wrong prediction'] : []),
    ],
  };
}
