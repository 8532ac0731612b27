import {
  canPredictMatch,
  canShowUpcomingMatches,
  getMatchTimingMessage,
  getPredictionOutcome,
  getPredictionStreakMessage,
  getPredictionTimingMessage,
  isMatchExpired,
} from './match-rules';
import type { PredictionMatchItem } from './prediction-records';

const match: PredictionMatchItem = {
  id: 7,
  team1: 'Kochi',
  team2: 'Chennai',
  saved_prediction: '',
  predict_start: '2026-12-22T09:00:00',
  predict_end: '2026-12-22T19:00:00',
  streak: 0,
  cashback: 50,
};

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());
const at = (time: string) => jest.setSystemTime(new Date(`2026-12-22T${time}`));

test.each<
  [when: string, time: string, change: Partial<PredictionMatchItem>, canPredict: boolean, isExpired: boolean, showsOthers: boolean]
>([
  ["can't be predicted at the exact opening time of its prediction window", '09:00:00', {}, false, false, false],
  ['can be predicted while its prediction window is open', '09:00:01', {}, true, false, false],
  ["can't be predicted at the exact closing time of its prediction window", '19:00:00', {}, false, false, false],
  ['has expired once its prediction window has closed', '19:00:01', {}, false, true, true],
  ["can't be predicted a second time", '12:00:00', { saved_prediction: '2' }, false, false, true],
  ["can't be predicted if the end of its prediction window is unknown", '23:00:00', { predict_end: undefined }, false, false, false],
])('a match %s', (_when, time, change, canPredict, isExpired, showsOthers) => {
  at(time);
  const changed = { ...match, ...change };
  expect([canPredictMatch(changed), isMatchExpired(changed), canShowUpcomingMatches(changed)]).toEqual([
    canPredict,
    isExpired,
    showsOthers,
  ]);
});

test.each([
  ['2026-12-22T19:30:00', 'at 7:30 PM'],
  ['2026-12-23T09:05:00', 'tomorrow at 9:05 AM'],
  ['2027-03-05T00:30:00', 'on 5 Mar at 12:30 AM'],
])('for the start time %s, the messages about a match and its prediction window say "%s"', (time, text) => {
  at('23:59:00');
  expect(getMatchTimingMessage({ ...match, start_time: time })).toBe(`Starts ${text}`);
  expect(getPredictionTimingMessage({ ...match, predict_start: time })).toBe(`Prediction unlocks ${text}`);
});

test.each([
  [0, 'Win INR50 Kelcoin'],
  [3, 'You are on a streak. Chance to win  INR50 Kelcoin'],
  [-1, ''],
  [undefined, ''],
])('after a streak of %s, the message about the possible win is "%s"', (streak, text) => {
  expect(getPredictionStreakMessage({ match: { ...match, streak }, currency: 'INR' })).toBe(text);
});

test.each([
  ['the amount won with a correct prediction', { option: 2, result: 2, cashback_won: 100, cashback_lost: 0 }, ['You won INR 100 Kelcoin']],
  ['nothing for a correct prediction without a win', { option: 2, result: 2, cashback_won: 0, cashback_lost: 0 }, []],
  [
    'the amount lost with a wrong prediction',
    { option: 1, result: 2, cashback_won: 0, cashback_lost: 20 },
    ['Wrong prediction. You lost INR 20 Kelcoin'],
  ],
  ['no amount for a wrong prediction without a loss', { option: 1, result: 2, cashback_won: 0, cashback_lost: 0 }, ['Wrong prediction']],
  ['that the result is still awaited', { option: 1, cashback_won: 0, cashback_lost: 0 }, ['Result awaited']],
])('the result text of a prediction shows %s', (_what, fields, texts) => {
  const { won, others } = getPredictionOutcome({ team1: 'Kochi', team2: 'Chennai', ...fields }, 'INR');
  expect([won, ...others].filter(Boolean)).toEqual(texts);
});
