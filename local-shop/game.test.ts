/** @jest-environment node */
import { customerData, newCustomer, type CustomerData } from './data/customers';
import { matchesAround, matchOf, nextMatch, resultOf, payOutPredictions, streakOf, coinsWonBy } from './game';
import { ASHA, signIn, testClient } from './test-client';
import { balanceOf } from './wallet';

/**
 * The 4 coins are fewer than the 10 that a wrong prediction costs in India, so the limit on
 * deductions takes effect.
 */
const player = (predictions: CustomerData['predictions']): CustomerData => ({
  ...newCustomer,
  id: '1',
  country: 'IN',
  name: 'Asha',
  email: '',
  mobile: ASHA,
  predictions,
  transactions: [{ wallet: 'kelmerit', at: 0, amount: 4, comment: '' }],
});

it('at any time of day, a match can be predicted and another has already started', () => {
  for (let minute = 0; minute < 24 * 60; minute += 7) {
    const now = new Date(2026, 11, 22, 0, minute).getTime();
    const [next, ...others] = matchesAround(now);
    expect(next && next.opens < now && next.closes - now >= 5 * 60_000).toBe(true);
    expect([11, 15, 19]).toContain(new Date(next?.start ?? 0).getHours());
    // The last listed match is the latest one that has started, which makes this true even before
    // the first match of the day.
    expect(others.some(({ start }) => start <= now)).toBe(true);
    expect(new Set([next, ...others].map((match) => match?.id)).size).toBe(5);
    expect(next?.team1).not.toBe(next?.team2);
  }
});

it('pays out a correct prediction once, after the match, and deducts no more coins for a wrong one than the customer has', () => {
  // A fixed time instead of the current one makes the match, and thus its winner, independent of
  // the day of the test run.
  const id = nextMatch(0);
  const over = matchOf(id).ends;
  const right = resultOf(id, over) ?? 1;
  const winner = player([{ match: id, option: right }]);
  // One millisecond before the end there is no result yet, so nothing is paid.
  payOutPredictions(winner, over - 1);
  expect(balanceOf(winner, 'kelmerit')).toBe(4);
  payOutPredictions(winner, over);
  // The first payout has set `coins`, so this call skips the prediction. The balance stays at 4 +
  // 50 = 54.
  payOutPredictions(winner, over + 1);
  expect([balanceOf(winner, 'kelmerit'), coinsWonBy(winner), streakOf(winner, over)]).toEqual([54, 50, 1]);
  const loser = player([{ match: id, option: right === 1 ? 2 : 1 }]);
  payOutPredictions(loser, over);
  // Only the 4 available coins are deducted, which leaves 0. Losses don't lower the won coins, so
  // these are 0 too, not -4.
  expect([balanceOf(loser, 'kelmerit'), coinsWonBy(loser), streakOf(loser, over)]).toEqual([0, 0, 0]);
});

it('accepts one prediction for each match, and only from signed-in customers', async () => {
  const client = testClient();
  const matches = () => client.get('/xmlconnect/prediction/getMatches').then((response) => response.matches);
  // The fourth match is five after the first and starts more than a day later. Predictions open 20
  // hours before a start, so it can't be open yet.
  const [first, , , closed] = await matches();
  expect(first).toMatchObject({ id: expect.any(Number), saved_prediction: '' });
  const save = (id: number, option = 2) => client.post('/xmlconnect/prediction/savePrediction', { match_id: id, option });
  expect(await save(first.id)).toMatchObject({ status: 'error', logged_in: '0' });
  await signIn(client, ASHA);
  expect(await save(first.id)).toMatchObject({ status: 'success', trend: { team1: first.trend.team1 - 1 } });
  // A different option is rejected as well, so a saved prediction can't be changed.
  expect(await save(first.id, 1)).toMatchObject({ status: 'error' });
  expect(await save(closed.id)).toMatchObject({ status: 'error' });
  expect((await matches())[0]).toMatchObject({ id: first.id, saved_prediction: '2' });

  const { predictions } = await client.get('/xmlconnect/prediction/getPredictions');
  // The newest prediction comes first. Its match hasn't ended, hence the empty result.
  expect(predictions[0]).toMatchObject({ option: 2, result: '', cashback_won: 0 });
  const { cashback_won: won } = await client.get('/xmlconnect/prediction/getWinnings');
  expect(won).toBe(predictions.reduce((sum: number, each: { cashback_won: number }) => sum + each.cashback_won, 0));
  // The new prediction has won nothing yet, so this needs earlier wins in the customer's record.
  expect(won).toBeGreaterThan(0);
  const { leaderboard } = await client.get('/xmlconnect/prediction/getLeaderboard');
  expect(leaderboard.length).toBeGreaterThan(10);
  expect(leaderboard[0].cashback_won % first.cashback).toBe(0);
  // The saved prediction must not end up in the shared sample data, where it would outlast this
  // client's session.
  expect(customerData[0]?.predictions.some(({ match }) => match === first.id)).toBe(false);
});
