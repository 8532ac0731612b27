import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { BorderRadius, FontWeights, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { getPredictionOutcome } from '@/features/predictions/match-rules';
import type { PredictionHistoryItem } from '@/features/predictions/prediction-records';
import { useCurrency } from '@/state/app-init';

import { PrizeBadge } from './prize-badge';

const { VERSUS, YOUR_PREDICTION } = AppStrings.prediction;

const Team = ({ name, isPicked }: { name: string; isPicked: boolean }) => (
  <View style={styles.team}>
    <Text style={styles.name}>{name}</Text>
    {isPicked && <Text style={styles.picked}>{YOUR_PREDICTION}</Text>}
  </View>
);

/** A match with the customer's prediction, and what the customer has won or lost with it. */
export function PastPrediction({ prediction }: { prediction: PredictionHistoryItem }) {
  const { match_date: date, team1, team2, option } = prediction;
  const { won, others } = getPredictionOutcome(prediction, useCurrency());
  return (
    <View style={styles.block}>
      {date ? (
        <View style={styles.badge}>
          <Text style={styles.date}>{date}</Text>
        </View>
      ) : null}
      <View style={styles.match}>
        <Team name={team1} isPicked={option === 1} />
        <Text style={styles.versus}>{VERSUS}</Text>
        <Team name={team2} isPicked={option === 2} />
      </View>
      {won ? (
        <View style={styles.won}>
          <PrizeBadge text={won} />
        </View>
      ) : null}
      {others.map((text) => (
        <Text key={text} style={styles.outcome}>
          {text}
        </Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { alignItems: 'center' },
  badge: {
    marginBottom: ScreenSpacing.LARGE,
    paddingVertical: 2,
    paddingHorizontal: ScreenSpacing.SMALL,
    borderRadius: BorderRadius.SMALL,
    backgroundColor: colors.background.medium,
  },
  date: { ...typography.price.small, lineHeight: 21, textTransform: 'uppercase' },
  match: { flexDirection: 'row', alignSelf: 'stretch' },
  team: { width: '40%', alignItems: 'center' },
  name: { ...typography.title.bold, textAlign: 'center' },
  picked: { ...typography.body.small, color: colors.gray.dark },
  versus: { ...typography.title.bold, width: '20%', textAlign: 'center' },
  won: { marginTop: ScreenSpacing.DEFAULT },
  outcome: {
    ...typography.body.default,
    fontWeight: FontWeights.BOLD,
    marginTop: ScreenSpacing.DEFAULT,
    color: colors.gray.dark,
    textAlign: 'center',
  },
});
