/*
 * Draws one match with its two teams, and saves the customer's choice. The selection lives in the
 * parent: a tap on a team goes up through onSelectTeam and comes back as selectedPrediction, from
 * which the team option for this match is derived. That option feeds both the highlighted team and
 * the save function. The buttons below depend on whether the match is open, whether the customer
 * is logged in and whether a prediction is already saved.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { to } from '@/core/result';
import { ScreenSpacing, Text, colors, typography } from '@/design-system';
import { runWithLoader } from '@/design-system/loader';
import { showInfoToast } from '@/design-system/toasts';
import { canPredictMatch } from '@/features/predictions/match-rules';
import type { PredictionMatchItem, TeamOption } from '@/features/predictions/prediction-records';
import { useSavePredictionMutation } from '@/features/predictions/predictions';
import { useIsLoggedIn } from '@/state/customer';
import { useSetGlobalErrorAtom } from '@/state/global-error';

import { DashedSectionDivider } from './dashed-section-divider';
import { MatchMessages } from './match-messages';
import { PredictionLoginButton, PredictionShareButton, PredictionSubmitButton } from './prediction-pills';
import { PredictionTeam, type Team, type TeamSelection } from './prediction-team';

const texts = AppStrings.prediction;

/**
 * Returns a tap handler that checks the match and the selection, then saves behind the loader. It
 * reports refusals as toasts and a failed request through the global error state, so callers don't
 * have to handle a rejection for those.
 */
function useSavePrediction(match: PredictionMatchItem, teamOption: TeamOption | undefined): () => Promise<void> {
  const { mutateAsync: save } = useSavePredictionMutation();
  const setGlobalError = useSetGlobalErrorAtom();
  // A ref changes at once and without a render. With state, a second tap handled before the next
  // render would still read false and start a second save.
  const isSaving = useRef(false);

  return async function handleSavePrediction() {
    // The second tap of a double tap can come before the loader covers the button.
    if (isSaving.current) return;
    // The order of the checks decides which message appears. For a closed match without a
    // selection the customer reads that the window is closed, not that a team must be selected.
    if (match.saved_prediction) return showInfoToast({ message: texts.ALREADY_SAVED });
    if (!canPredictMatch(match)) return showInfoToast({ message: texts.WINDOW_CLOSED });
    if (!teamOption) return showInfoToast({ message: texts.SELECT_PREDICTION });
    isSaving.current = true;
    const [error] = await to(runWithLoader(() => save({ matchId: match.id, teamOption })));
    // The error comes back as a value in the tuple, so this line is also reached after a failed
    // save, and the customer can try again.
    isSaving.current = false;
    if (error) setGlobalError(error);
  };
}

interface PredictionMatchProps {
  match: PredictionMatchItem;
  /** True for the first match of the list, the only match that accepts a prediction. */
  isActiveMatch: boolean;
  /**
   * One selection for the whole list, so it names its match. It is null until a team is tapped.
   */
  selectedPrediction: TeamSelection | null;
  showDivider: boolean;
  onSelectTeam: (selection: TeamSelection) => void;
}

export function PredictionMatch({ match, isActiveMatch, selectedPrediction, showDivider, onSelectTeam }: PredictionMatchProps) {
  const isLoggedIn = useIsLoggedIn();
  // Ignores a selection that belongs to another match. With a selection of team 2 for match 7,
  // match 8 gets undefined here and highlights nothing.
  const teamOption = isActiveMatch && selectedPrediction?.matchId === match.id ? selectedPrediction.teamId : undefined;
  const savePrediction = useSavePrediction(match, teamOption);
  // Controls the team tiles as well as the login and submit buttons. The share button doesn't
  // depend on it, so a saved prediction can still be shared after the match has closed.
  const isOpen = isActiveMatch && canPredictMatch(match);
  // The IDs 1 and 2 are the options that are sent on save and compared with saved_prediction, so
  // they must stay tied to team1 and team2.
  const teams: [Team, Team] = [
    { id: 1, name: match.team1, logo: match.team1_logo, trend: match.trend?.team1 },
    { id: 2, name: match.team2, logo: match.team2_logo, trend: match.trend?.team2 },
  ];
  const accentColor = isActiveMatch ? undefined : colors.accent.secondary;
  // Both tiles are built in one pass and then taken apart, so that the versus text can stand
  // between them. For the highlight, a saved "2" beats a selected 1. Without a saved value
  // Number() gives NaN, and the selection or 0 is used.
  const [first, second] = teams.map((team) => (
    <PredictionTeam
      key={team.id}
      team={team}
      match={match}
      // A saved prediction takes precedence over the selection: it may come from another device.
      selectedTeamId={isActiveMatch ? Number(match.saved_prediction) || (teamOption ?? 0) : 0}
      hideLogo={!isActiveMatch}
      accentColor={accentColor}
      disabled={!isOpen}
      onSelectTeam={onSelectTeam}
    />
  ));

  return (
    <View>
      <MatchMessages match={match} isActiveMatch={isActiveMatch} />
      <View accessibilityRole="radiogroup" style={[styles.teams, !isActiveMatch && styles.tight]}>
        {first}
        <Text style={[styles.versus, { color: accentColor }]}>{texts.VERSUS}</Text>
        {second}
      </View>
      {isOpen && !isLoggedIn && <PredictionLoginButton />}
      {isOpen && isLoggedIn && <PredictionSubmitButton canSavePrediction={Boolean(teamOption)} onPress={() => void savePrediction()} />}
      {match.saved_prediction ? <PredictionShareButton /> : null}
      {showDivider && <DashedSectionDivider gutter={ScreenSpacing.EXTRA_LARGE} />}
    </View>
  );
}

const styles = StyleSheet.create({
  teams: { flexDirection: 'row', alignItems: 'flex-start', marginVertical: 48 },
  tight: { marginVertical: ScreenSpacing.DEFAULT },
  versus: { ...typography.title.bold, alignSelf: 'center', width: '20%', textAlign: 'center' },
});
