/**
 * The prediction game. Nothing moves it but the clock: three matches a day, at hours when people watch,
 * so there is always one to predict, one that began and many that are over.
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
/** The first match of a day opens while the last one of the day before can still be chosen. */
const OPENS_BEFORE = 20 * HOUR;
const CLOSES_BEFORE = 15 * MINUTE;
/** Who opens the game has at least this long to choose. */
const TIME_TO_CHOOSE = 5 * MINUTE;

export type Side = 1 | 2;
export type Match = { id: number; team1: string; team2: string; start: number; opens: number; closes: number; ends: number };

/** Matches are counted from the first day of 1970, on this machine's clock. */
const startOf = (id: number) => new Date(1970, 0, 1 + Math.floor(id / BEGIN_AT.length), BEGIN_AT[id % BEGIN_AT.length]).getTime();

/** The first match that begins after this moment. */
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

/** The next match that can still be predicted. */
export const nextMatch = (now = Date.now()): number => firstAfter(now + CLOSES_BEFORE + TIME_TO_CHOOSE);

/** That one, those after it, and the one that began last. */
export function matchesAround(now = Date.now()): Match[] {
  const next = nextMatch(now);
  return [next, next + 1, next + 2, next + 5, firstAfter(now) - 1].map(matchOf);
}

const winnerOf = (id: number): Side => (chance(`winner ${id}`) < 0.5 ? 1 : 2);
export const resultOf = (id: number, now = Date.now()): Side | undefined => (matchOf(id).ends <= now ? winnerOf(id) : undefined);

/** Of all picks, in percent. */
export function trendOf(id: number) {
  const team1 = 35 + Math.floor(chance(`trend ${id}`) * 31);
  return { team1, team2: 100 - team1 };
}

/** In Kelcoins; the coins of the Gulf are worth more. */
export const stakesOf = (country: CustomerData['country']) => (country === 'IN' ? { win: 50, lose: 10 } : { win: 5, lose: 1 });

/** Right picks in a row, up to the last match that is over. */
export function streakOf({ picks }: Pick<CustomerData, 'picks'>, now = Date.now()): number {
  const over = picks.filter(({ match }) => resultOf(match, now)).sort((one, other) => other.match - one.match);
  const wrong = over.findIndex(({ match, option }) => resultOf(match, now) !== option);
  return wrong < 0 ? over.length : wrong;
}

/** Gives and takes the Kelcoins of matches that have ended since the last time. */
export function settlePicks(customer: CustomerData, now = Date.now()): void {
  const { win, lose } = stakesOf(customer.country);
  for (const pick of customer.picks) {
    const result = resultOf(pick.match, now);
    if (!result || pick.coins !== undefined) continue;
    const { team1, team2 } = matchOf(pick.match);
    pick.coins = result === pick.option ? win : -Math.min(lose, balanceOf(customer, 'kelmerit'));
    book(customer, 'kelmerit', pick.coins, `${pick.coins > 0 ? 'Right' : 'Wrong'} pick: ${team1} against ${team2}`);
  }
}

export const wonBy = ({ picks }: Pick<CustomerData, 'picks'>): number => picks.reduce((sum, { coins = 0 }) => sum + Math.max(0, coins), 0);

/** What a customer has played so far, two right and one wrong. */
export function earlierPicks(now = Date.now()): CustomerData['picks'] {
  const last = firstAfter(now) - 2;
  return [
    { match: last - 9, option: winnerOf(last - 9), coins: 50 },
    { match: last - 5, option: winnerOf(last - 5) === 1 ? 2 : 1, coins: -10 },
    { match: last - 2, option: winnerOf(last - 2), coins: 50 },
  ];
}

export const appTime = (time: number) => phoneTime(new Date(time)).replace(' ', 'T');
