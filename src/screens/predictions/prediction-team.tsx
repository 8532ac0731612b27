/*
 * Draws one team of a match as a radio button with logo, name and the share of predictions it has
 * received. The tile keeps no state: the parent passes the selected ID in, and a tap reports the
 * team together with its match. The two exported types are the contract with the match component,
 * which builds the teams and reads the selection back.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import type { Amount } from '@/core/records/server-values';
import { Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import type { PredictionMatchItem, TeamOption } from '@/features/predictions/prediction-records';

export interface Team {
  id: TeamOption;
  name: string;
  logo?: string;
  /**
   * May be absent, and may be text or a number, so it goes through Number() before it is tested.
   */
  trend?: Amount;
}

export interface TeamSelection {
  teamId: TeamOption;
  /**
   * Needed because the selection is kept outside the match. Without it, option 1 could not be tied
   * to one match in a list where every match has an option 1.
   */
  matchId: PredictionMatchItem['id'];
}

interface PredictionTeamProps {
  team: Team;
  match: PredictionMatchItem;
  /** 0 if no team is selected. */
  selectedTeamId: number;
  /**
   * Set for matches that aren't active, which then show names and trends only.
   */
  hideLogo: boolean;
  /**
   * Replaces the colour of the name. Undefined keeps the default from the style sheet.
   */
  accentColor?: string;
  /**
   * A saved prediction also disables the tile, whatever this value says, so a saved choice can't
   * be changed by a tap.
   */
  disabled: boolean;
  onSelectTeam: (selection: TeamSelection) => void;
}

export function PredictionTeam({ team, match, selectedTeamId, hideLogo, accentColor, disabled, onSelectTeam }: PredictionTeamProps) {
  // The ID 0 for "no team" matches neither tile, since the teams have the IDs 1 and 2. A trend of
  // "62" is shown as 62%, while 0, a missing value or unreadable text leaves the line out.
  const isSelected = team.id === selectedTeamId;
  return (
    <Pressable
      accessibilityRole="radio"
      aria-checked={isSelected}
      aria-label={team.name}
      disabled={disabled || Boolean(match.saved_prediction)}
      onPress={() => onSelectTeam({ teamId: team.id, matchId: match.id })}
      style={styles.tile}
      testID="predictionTeam"
    >
      {!hideLogo && (
        <View style={[styles.logo, isSelected && styles.selected]}>
          <Image source={{ uri: team.logo }} contentFit="contain" style={styles.image} />
        </View>
      )}
      <Text style={[styles.name, accentColor !== undefined && { color: accentColor }]}>{team.name}</Text>
      {Number(team.trend) ? (
        <Text style={styles.trend}>
          <Icon name="trending-up-outline" color={colors.prediction.trend} />
          {` ${team.trend}% ${AppStrings.prediction.PREDICTIONS}`}
        </Text>
      ) : null}
    </Pressable>
  );
}

/**
 * Two tiles of 40% and the versus text of 20% fill the row exactly, so a change to one width needs
 * a change to the others. The transparent border reserves its 2 points in advance, so the logo
 * doesn't shrink when the team is selected.
 */
const styles = StyleSheet.create({
  tile: { width: '40%', alignItems: 'center' },
  logo: {
    width: '100%',
    aspectRatio: 1,
    marginBottom: ScreenSpacing.DEFAULT,
    borderWidth: 2,
    borderColor: 'transparent',
    borderRadius: 999,
    overflow: 'hidden',
  },
  selected: { borderColor: colors.prediction.selectedLine, backgroundColor: colors.prediction.selected },
  image: { flex: 1, borderRadius: 999 },
  name: { ...typography.title.bold, maxWidth: '100%', color: colors.gray.extraDark, textAlign: 'center' },
  trend: { ...typography.body.extraSmall, color: colors.prediction.trend, textAlign: 'center', textTransform: 'uppercase' },
});
