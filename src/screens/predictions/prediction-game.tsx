import { useState } from 'react';

import { useTicking } from '@/components/countdown/ticker';
import { AppStrings } from '@/core/app-strings';
import {
  canPredictMatch,
  canShowUpcomingMatches,
  getMatchTimingMessage,
  getPredictionTimingMessage,
  isMatchExpired,
} from '@/features/predictions/match-rules';
import type { PredictionMatchItem } from '@/features/predictions/prediction-records';
import { usePredictionMatchesQuery } from '@/features/predictions/predictions';

import { PredictionMatch } from './prediction-match';
import type { TeamSelection } from './prediction-team';
import { ReloadBlock } from './reload-block';

const NONE: PredictionMatchItem[] = [];

/** Re-renders the matches when the passing time changes a message, or opens or closes a prediction window. */
function useClock(matches: PredictionMatchItem[]): void {
  const describe = (match: PredictionMatchItem) =>
    [getMatchTimingMessage(match), getPredictionTimingMessage(match), canPredictMatch(match), isMatchExpired(match)].join();
  useTicking(() => matches.map(describe).join());
}

/** Shows the match to predict. The upcoming matches appear below it once the prediction is saved or the prediction window has closed. */
export function PredictionGame() {
  const { data, isError, isFetching, refetch } = usePredictionMatchesQuery();
  const [selection, setSelection] = useState<TeamSelection | null>(null);
  const matches = data?.matches ?? NONE;
  useClock(matches);

  if (isError || !data) {
    return (
      <ReloadBlock
        isLoading={isFetching}
        loadingText={AppStrings.prediction.LOADING_MATCHES}
        failureText={AppStrings.prediction.FAILED_TO_LOAD_MATCHES}
        onRetry={() => void refetch()}
      />
    );
  }

  const [active] = matches;
  const showsOthers = canShowUpcomingMatches(active);
  return matches
    .filter(({ id }) => showsOthers || id === active?.id)
    .map((match) => (
      <PredictionMatch
        key={match.id}
        match={match}
        isActiveMatch={match.id === active?.id}
        selectedPrediction={selection}
        showDivider={showsOthers && match !== matches.at(-1)}
        onSelectTeam={setSelection}
      />
    ));
}
