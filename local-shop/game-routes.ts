/*
 * Serves the prediction game as JSON. Matches, trends and results are computed from match IDs and
 * the clock, so a customer record holds only the chosen options and the coins paid out for them.
 * The match list and the leaderboard work from the session alone, while the other routes need the
 * customer.
 */
import { customerOf } from './customer-record';
import { leaderboard } from './data/game';
import { toDate, toIsoDateTime } from './date-time';
import { matchesAround, matchOf, resultOf, stakesOf, streakOf, trendOf, coinsWonBy, type Match } from './game';
import { teamLogoUrl } from './pictures/image-urls';
import { formOf, ErrorResponse } from './requests';
import { originOf, sessionOf, type Session, type ShopApp } from './session';

/**
 * Without a customer, the record has an empty `saved_prediction` and a streak of 0.
 */
function matchRecord({ country, customer }: Session, origin: string, match: Match) {
  const { win, lose } = stakesOf(country);
  const prediction = customer?.predictions.find((each) => each.match === match.id);
  return {
    id: match.id,
    team1: match.team1,
    team2: match.team2,
    team1_logo: teamLogoUrl(origin, match.team1),
    team2_logo: teamLogoUrl(origin, match.team2),
    trend: trendOf(match.id),
    saved_prediction: prediction ? String(prediction.option) : '',
    start_time: toIsoDateTime(match.start),
    predict_start: toIsoDateTime(match.opens),
    predict_end: toIsoDateTime(match.closes),
    streak: customer ? streakOf(customer) : 0,
    cashback: win,
    cashback_lose: lose,
  };
}

export function gameRoutes(app: ShopApp) {
  app.get('/xmlconnect/prediction/getMatches', (c) =>
    c.json({ matches: matchesAround().map((match) => matchRecord(sessionOf(c), originOf(c), match)) }),
  );

  app.post('/xmlconnect/prediction/savePrediction', async (c) => {
    const { match_id: id, option } = await formOf(c, ['match_id', 'option=1|2']);
    // Form values are text, hence the string comparison. Only the matches that `matchesAround()`
    // lists can be found.
    const match = matchesAround().find((each) => String(each.id) === id);
    const customer = customerOf(c);
    const now = Date.now();
    // The opening time is included and the closing time is not: a match at 11:00 is refused from
    // 10:45:00 on.
    if (!match || match.opens > now || match.closes <= now) throw new ErrorResponse('Prediction window closed');
    if (customer.predictions.some((each) => each.match === match.id)) throw new ErrorResponse('Prediction already saved');
    customer.predictions.push({ match: match.id, option: option === '1' ? 1 : 2 });
    const { team1, team2 } = trendOf(match.id);
    // One point moves to the chosen team, so the sum stays 100: with 40 to 60, option 2 returns 39
    // to 61. The shift is only part of this response.
    const shift = option === '1' ? 1 : -1;
    return c.json({ status: 'success', trend: { team1: team1 + shift, team2: team2 - shift } });
  });

  app.get('/xmlconnect/prediction/getWinnings', (c) => c.json({ cashback_won: coinsWonBy(customerOf(c)) }));

  app.get('/xmlconnect/prediction/getPredictions', (c) => {
    // `coins` is undefined until the prediction is paid out, and negative after a loss: -10
    // becomes 0 won and 10 lost.
    const predictions = customerOf(c).predictions.map(({ match: id, option, coins = 0 }) => {
      const { team1, team2, start } = matchOf(id);
      return {
        match_date: toDate(start),
        team1,
        team2,
        option,
        result: resultOf(id) ?? '',
        cashback_won: Math.max(0, coins),
        cashback_lost: Math.max(0, -coins),
      };
    });
    // Predictions are appended when saved, so this puts the newest first. It reverses the mapped
    // array, not the customer's own.
    return c.json({ predictions: predictions.reverse() });
  });

  app.get('/xmlconnect/prediction/getLeaderboard', (c) => {
    const { win } = stakesOf(sessionOf(c).country);
    return c.json({
      leaderboard: leaderboard.map(({ correctPredictions, ...leader }) => ({ ...leader, cashback_won: correctPredictions * win })),
    });
  });
}
