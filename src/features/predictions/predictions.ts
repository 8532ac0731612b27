import { useMutation, useQuery } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { Queries } from '@/core/constants';
import type { Amount, Id } from '@/core/records/server-values';
import { to } from '@/core/result';
import { useIsLoggedIn, rejectIfCustomerChanged } from '@/state/customer';
import { updateCachedData } from '@/state/query-client';

import { getFormattedPredictionDate } from './match-rules';
import {
  asHistory,
  asLeaderBoard,
  asMatchChange,
  asMatches,
  asWinnings,
  type PredictionMatchItem,
  type TeamOption,
} from './prediction-records';

const WINNINGS_STALE_TIME_MS = 60_000;

const baseURL = () => apiEndpoints.getPredictionUrl();
export const getPredictionMatchesApi = () => Api.get({ baseURL: baseURL(), endpoint: '/getMatches', read: asMatches });
export const getPredictionWinningsApi = () => Api.get({ baseURL: baseURL(), endpoint: '/getWinnings', read: asWinnings });
export const getPredictionHistoryApi = () => Api.get({ baseURL: baseURL(), endpoint: '/getPredictions', read: asHistory });
export const getPredictionLeaderBoardApi = () => Api.get({ baseURL: baseURL(), endpoint: '/getLeaderboard', read: asLeaderBoard });

interface Prediction {
  matchId: Id;
  teamOption: TeamOption;
}
export const savePredictionApi = ({ matchId, teamOption }: Prediction) =>
  Api.post({
    baseURL: baseURL(),
    endpoint: '/savePrediction',
    postData: { match_id: matchId, option: teamOption },
    read: asMatchChange,
  });

export const PREDICTION_MATCHES_QUERY_KEY = [Queries.PREDICTION_MATCHES] as const;
export const usePredictionMatchesQuery = () =>
  useQuery({ queryKey: PREDICTION_MATCHES_QUERY_KEY, queryFn: () => rejectIfCustomerChanged(getPredictionMatchesApi()) });

export interface PredictionWinningsInfo {
  /** The total winnings of the customer, in Kelcoins. */
  cashbackWon?: Amount;
}
export const usePredictionWinningsQuery = () =>
  useQuery({
    queryKey: [Queries.PREDICTION_WINNINGS],
    async queryFn(): Promise<PredictionWinningsInfo> {
      const { cashback_won: cashbackWon } = await rejectIfCustomerChanged(getPredictionWinningsApi());
      return { cashbackWon };
    },
    enabled: useIsLoggedIn(),
    staleTime: WINNINGS_STALE_TIME_MS,
    gcTime: WINNINGS_STALE_TIME_MS,
  });

async function getPredictionHistory() {
  const response = await rejectIfCustomerChanged(getPredictionHistoryApi());
  const predictions = response.predictions.map((each) => ({
    ...each,
    match_date: each.match_date && getFormattedPredictionDate(each.match_date),
  }));
  return { ...response, predictions };
}
export const usePredictionHistory = () => useQuery({ queryKey: [Queries.PREDICTION_HISTORY], queryFn: getPredictionHistory });

export const usePredictionLeaderBoardQuery = () =>
  useQuery({ queryKey: [Queries.PREDICTION_LEADERS], queryFn: getPredictionLeaderBoardApi });

/**
 * Saves a prediction. After an error, checks the match list, because the prediction may have been saved anyway: the
 * response may have been lost, or the request may have been sent twice and the server rejected the second one.
 */
async function savePrediction(prediction: Prediction): Promise<Partial<PredictionMatchItem>> {
  const [error, change] = await to(savePredictionApi(prediction));
  if (!error) return change;
  const [, latest] = await to(getPredictionMatchesApi());
  const match = latest?.matches.find(({ id }) => id === prediction.matchId);
  if (match?.saved_prediction === String(prediction.teamOption)) return match;
  throw error;
}

const showSavedPrediction = (change: Partial<PredictionMatchItem>, { matchId, teamOption }: Prediction): Promise<void> =>
  updateCachedData<{ matches: PredictionMatchItem[] }>(PREDICTION_MATCHES_QUERY_KEY, (data) => ({
    ...data,
    matches: data.matches.map((match) => (match.id === matchId ? { ...match, ...change, saved_prediction: `${teamOption}` } : match)),
  }));

export const useSavePredictionMutation = () =>
  useMutation({
    mutationFn: (prediction: Prediction) => rejectIfCustomerChanged(savePrediction(prediction)),
    onSuccess: showSavedPrediction,
  });
