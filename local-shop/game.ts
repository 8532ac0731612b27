/** The prediction game. Its matches depend only on the clock. There are three a day, so there is always one to predict. */
import type { CustomerData } from './data/customers';
import { teams } from './data/game';
import { priceIn } from './money';
import { addTransaction, balanceOf } from './wallet';
import { pseudoRandom } from './world/geometry';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const START_HOURS = [11, 15, 19];
const DURATION = 3.5 * HOUR;
/**
 * Time between the first possible prediction and the start of a match. It is so long that the first match of a day opens
 * while the last match of the previous day can still be predicted.
 */
const OPENS_BEFORE = 20 * HOUR;
const CLOSES_BEFORE = 15 * MINUTE;
/** Minimum time that is left to predict the match at the top of the list. */
const MIN_TIME_LEFT = 5 * MINUTE;

export type Team = 1 | 2;
export type Match = { id: number; team1: string; team2: string; start: number; opens: number; closes: number; ends: number };

/** Returns when a match starts. IDs count up from 1 January 1970, in the time zone of this computer. */
const startOf = (id: number) => new Date(1970, 0, 1 + Math.floor(id / START_HOURS.length), START_HOURS[id % START_HOURS.length]).getTime();

/** Returns the ID of the first match that starts after this time. */
function firstMatchAfter(time: number): number {
  const day = new Date(time);
  let id = START_HOURS.length * Math.floor(Date.UTC(day.getFullYear(), day.getMonth(), day.getDate()) / (24 * HOUR));
  while (startOf(id) <= time) id += 1;
  return id;
}

export function matchOf(id: number): Match {
  const first = Math.floor(pseudoRandom(`first ${id}`) * teams.length);
  const second = (first + 1 + Math.floor(pseudoRandom(`second ${id}`) * (teams.length - 1))) % teams.length;
  const start = startOf(id);
  return {
    id,
    team1: teams[first]?.name ?? '',
    team2: teams[second]?.name ?? '',
    start,
    opens: start - OPENS_BEFORE,
    closes: start - CLOSES_BEFORE,
    ends: start + DURATION,
  };
}

/** Returns the ID of the next match that customers have enough time to predict. */
export const nextMatch = (now = Date.now()): number => firstMatchAfter(now + CLOSES_BEFORE + MIN_TIME_LEFT);

/** Returns the match of `nextMatch()`, some of the following ones, and the latest one that has started. */
export function matchesAround(now = Date.now()): Match[] {
  const next = nextMatch(now);
  return [next, next + 1, next + 2, next + 5, firstMatchAfter(now) - 1].map(matchOf);
}

const winnerOf = (id: number): Team => (pseudoRandom(`winner ${id}`) < 0.5 ? 1 : 2);
export const resultOf = (id: number, now = Date.now()): Team | undefined => (matchOf(id).ends <= now ? winnerOf(id) : undefined);

/** Returns the share of predictions for each team, in percent. */
export function trendOf(id: number) {
  const team1 = 35 + Math.floor(pseudoRandom(`trend ${id}`) * 31);
  return { team1, team2: 100 - team1 };
}

/** Returns how many Kelcoins a prediction can win or lose. The numbers are lower in GCC countries, where a Kelcoin is worth more. */
export const stakesOf = (country: CustomerData['country']) => ({
  win: priceIn(country, { IN: 50, AE: 5, OM: 0.5 }),
  lose: priceIn(country, { IN: 10, AE: 1, OM: 0.1 }),
});

/** Returns the number of correct predictions in a row, up to the last finished match. Matches without a prediction are ignored. */
export function streakOf({ predictions }: Pick<CustomerData, 'predictions'>, now = Date.now()): number {
  const finished = predictions.filter(({ match }) => resultOf(match, now)).sort((a, b) => b.match - a.match);
  const lastWrong = finished.findIndex(({ match, option }) => resultOf(match, now) !== option);
  return lastWrong < 0 ? finished.length : lastWrong;
}

/** Adds the won coins to the wallet, or deducts the lost ones, for matches that have ended since the last call. */
export function payOutPredictions(customer: CustomerData, now = Date.now()): void {
  const { win, lose } = stakesOf(customer.country);
  for (const prediction of customer.predictions) {
    const result = resultOf(prediction.match, now);
    if (!result || prediction.coins !== undefined) continue;
    const { team1, team2 } = matchOf(prediction.match);
    prediction.coins = result === prediction.option ? win : -Math.min(lose, balanceOf(customer, 'kelmerit'));
    addTransaction(
      customer,
      'kelmerit',
      prediction.coins,
      `${prediction.coins > 0 ? 'Correct' : 'Wrong'} prediction: ${team1} vs ${team2}`,
    );
  }
}

export const coinsWonBy = ({ predictions }: Pick<CustomerData, 'predictions'>): number =>
  predictions.reduce((sum, { coins = 0 }) => sum + Math.max(0, coins), 0);

/** Returns the earlier predictions of a sample customer: two correct ones and a wrong one. */
export function samplePredictions(now = Date.now()): CustomerData['predictions'] {
  const last = firstMatchAfter(now) - 2;
  return [
    { match: last - 9, option: winnerOf(last - 9), coins: 50 },
    { match: last - 5, option: winnerOf(last - 5) === 1 ? 2 : 1, coins: -10 },
    { match: last - 2, option: winnerOf(last - 2), coins: 50 },
  ];
}
