/**
 * The prediction game. Its matches only depend on the clock: there are three a day, at popular times. So there is always
 * one to predict, one that has started, and many that are over.
 */
import { phoneTime } from './clock';
import type { CustomerData } from './data/customers';
import { teams } from './data/game';
import { balanceOf, book } from './wallet';
import { chance } from './world/geometry';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const BEGIN_AT = [11, 15, 19];
const LENGTH = 3.5 * HOUR;
/**
 * Time between the first possible prediction and the start of a match. It is so long that the first match of a day opens
 * while the last match of the previous day can still be predicted.
 */
const OPENS_BEFORE = 20 * HOUR;
const CLOSES_BEFORE = 15 * MINUTE;
/** Minimum time that is left to predict the match at the top of the list. */
const TIME_TO_CHOOSE = 5 * MINUTE;

export type Side = 1 | 2;
export type Match = { id: number; team1: string; team2: string; start: number; opens: number; closes: number; ends: number };

/** Returns when a match starts. IDs count up from 1 January 1970, in the time zone of this computer. */
const startOf = (id: number) => new Date(1970, 0, 1 + Math.floor(id / BEGIN_AT.length), BEGIN_AT[id % BEGIN_AT.length]).getTime();

/** Returns the ID of the first match that starts after this time. */
function firstAfter(time: number): number {
  const day = new Date(time);
  let id = BEGIN_AT.length * Math.floor(Date.UTC(day.getFullYear(), day.getMonth(), day.getDate()) / (24 * HOUR));
  while (startOf(id) <= time) id += 1;
  return id;
}

export function matchOf(id: number): Match {
  const first = Math.floor(chance(`first ${id}`) * teams.length);
  const second = (first + 1 + Math.floor(chance(`second ${id}`) * (teams.length - 1))) % teams.length;
  const start = startOf(id);
  return {
    id,
    team1: teams[first]?.name ?? '',
    team2: teams[second]?.name ?? '',
    start,
    opens: start - OPENS_BEFORE,
    closes: start - CLOSES_BEFORE,
    ends: start + LENGTH,
  };
}

/** Returns the ID of the next match that can still be predicted. */
export const nextMatch = (now = Date.now()): number => firstAfter(now + CLOSES_BEFORE + TIME_TO_CHOOSE);

/** Returns the next match that can be predicted, some of the following ones, and the latest one that has started. */
export function matchesAround(now = Date.now()): Match[] {
  const next = nextMatch(now);
  return [next, next + 1, next + 2, next + 5, firstAfter(now) - 1].map(matchOf);
}

const winnerOf = (id: number): Side => (chance(`winner ${id}`) < 0.5 ? 1 : 2);
export const resultOf = (id: number, now = Date.now()): Side | undefined => (matchOf(id).ends <= now ? winnerOf(id) : undefined);

/** Returns the share of predictions for each team, in percent. */
export function trendOf(id: number) {
  const team1 = 35 + Math.floor(chance(`trend ${id}`) * 31);
  return { team1, team2: 100 - team1 };
}

/** Returns how many Kelcoins a prediction can win or lose. The numbers are lower in the UAE and Oman, where a Kelcoin is worth more. */
export const stakesOf = (country: CustomerData['country']) => (country === 'IN' ? { win: 50, lose: 10 } : { win: 5, lose: 1 });

/** Returns the number of correct predictions in a row, up to the last finished match. */
export function streakOf({ picks }: Pick<CustomerData, 'picks'>, now = Date.now()): number {
  const over = picks.filter(({ match }) => resultOf(match, now)).sort((one, other) => other.match - one.match);
  const wrong = over.findIndex(({ match, option }) => resultOf(match, now) !== option);
  return wrong < 0 ? over.length : wrong;
}

/** Books the wins and the losses of matches that have ended since the last call. */
export function settlePicks(customer: CustomerData, now = Date.now()): void {
  const { win, lose } = stakesOf(customer.country);
  for (const pick of customer.picks) {
    const result = resultOf(pick.match, now);
    if (!result || pick.coins !== undefined) continue;
    const { team1, team2 } = matchOf(pick.match);
    pick.coins = result === pick.option ? win : -Math.min(lose, balanceOf(customer, 'kelmerit'));
    book(customer, 'kelmerit', pick.coins, `${pick.coins > 0 ? 'Correct' : 'Wrong'} prediction: ${team1} vs ${team2}`);
  }
}

export const wonBy = ({ picks }: Pick<CustomerData, 'picks'>): number => picks.reduce((sum, { coins = 0 }) => sum + Math.max(0, coins), 0);

/** Returns the earlier predictions of a sample customer: two correct ones and a wrong one. */
export function earlierPicks(now = Date.now()): CustomerData['picks'] {
  const last = firstAfter(now) - 2;
  return [
    { match: last - 9, option: winnerOf(last - 9), coins: 50 },
    { match: last - 5, option: winnerOf(last - 5) === 1 ? 2 : 1, coins: -10 },
    { match: last - 2, option: winnerOf(last - 2), coins: 50 },
  ];
}

export const appTime = (time: number) => phoneTime(new Date(time)).replace(' ', 'T');
