import dayjs from 'dayjs';

import { asAmount, asStringifiedOrEmpty, asId, asListOf, asNumber, asRecord, asText, type Reader } from '@/core/records/readers';
import type { Amount, Id } from '@/core/records/server-values';

/** The first or the second team. */
export type TeamOption = 1 | 2;

export interface PredictionMatchItem {
  id: Id;
  team1: string;
  team2: string;
  team1_logo?: string;
  team2_logo?: string;
  /** The share of predictions for each team, in percent. */
  trend?: { team1?: Amount; team2?: Amount };
  /** The team that the customer has predicted to win, or empty without a prediction. */
  saved_prediction?: '' | `${TeamOption}`;
  start_time?: string;
  predict_start?: string;
  predict_end?: string;
  /** The number of correct predictions in a row. */
  streak?: number;
  cashback?: Amount;
  cashback_lose?: Amount;
}

export interface PredictionHistoryItem {
  match_date?: string;
  team1: string;
  team2: string;
  option?: number;
  /** The winning team; missing until the result is known. */
  result?: number;
  cashback_won?: number;
  cashback_lost?: number;
}

export interface PredictionLeaderItem {
  name: string;
  mobile: string;
  cashback_won?: Amount;
}

const asDateTime: Reader<string> = (value) => {
  const text = asText(value);
  return text && dayjs(text).isValid() ? text : undefined;
};
const asSavedPrediction: Reader<'' | `${TeamOption}`> = (value) => {
  const text = String(value);
  return text === '1' || text === '2' ? text : '';
};
const asStreak: Reader<number> = (value) => (value === '' || value === null ? 0 : asNumber(value));

const matchReaders = {
  id: asId,
  team1: asText,
  team2: asText,
  team1_logo: asText,
  team2_logo: asText,
  trend: asRecord({ team1: asAmount, team2: asAmount }),
  saved_prediction: asSavedPrediction,
  start_time: asDateTime,
  predict_start: asDateTime,
  predict_end: asDateTime,
  streak: asStreak,
  cashback: asAmount,
  cashback_lose: asAmount,
};

export const asMatches = asRecord<{ matches: PredictionMatchItem[] }>(
  { matches: asListOf(asRecord<PredictionMatchItem>(matchReaders, ['id', 'team1', 'team2'])) },
  ['matches'],
);

/** Reads the fields of a match that have changed. */
export const asMatchChange = asRecord<Partial<PredictionMatchItem>>(matchReaders);

export const asWinnings = asRecord({ cashback_won: asAmount });

const asHistoryItem = asRecord<PredictionHistoryItem>(
  {
    match_date: asDateTime,
    team1: asText,
    team2: asText,
    option: asNumber,
    result: asNumber,
    cashback_won: asNumber,
    cashback_lost: asNumber,
  },
  ['team1', 'team2'],
);
export const asHistory = asRecord<{ predictions: PredictionHistoryItem[] }>({ predictions: asListOf(asHistoryItem) }, ['predictions']);

const asLeader = asRecord<PredictionLeaderItem>({ name: asStringifiedOrEmpty, mobile: asStringifiedOrEmpty, cashback_won: asAmount });
export const asLeaderBoard = asRecord<{ leaderboard: PredictionLeaderItem[] }>({ leaderboard: asListOf(asLeader) }, ['leaderboard']);
