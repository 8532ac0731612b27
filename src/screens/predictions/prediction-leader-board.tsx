/*
 * Fetches the prediction leaderboard and turns its first entries into rows under a title, followed
 * by a link to the PredictionLeaders route. Loading, a failure without data and an empty
 * leaderboard look the same here: the whole block, divider included, is left out.
 */
import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { usePredictionLeaderBoardQuery } from '@/features/predictions/predictions';

import { DashedSectionDivider } from './dashed-section-divider';
import { LeaderRow } from './leader-row';
import { PredictionTitle } from './prediction-title';

/**
 * Upper limit, not a fixed count: with 12 leaders slice() yields the first 10, with 3 it yields 3.
 * The link is shown in both cases.
 */
const MAX_SHOWN = 10;

/** Shows the top winners, with a link to the full list. */
export function PredictionLeaderBoard() {
  // Both hooks have to stay above the early return below, because React needs the same hooks in
  // the same order on every render.
  const navigation = useNavigation();
  const { data } = usePredictionLeaderBoardQuery();
  if (!data?.leaderboard.length) return null;
  return (
    <View style={styles.block}>
      <PredictionTitle title={AppStrings.prediction.TOP_WINNERS} />
      <View style={styles.rows}>
        {data.leaderboard.slice(0, MAX_SHOWN).map((leader, index) => (
          <LeaderRow key={index} leader={leader} />
        ))}
      </View>
      <Pressable
        accessibilityRole="link"
        onPress={() => navigation.navigate('PredictionLeaders')}
        style={styles.more}
        testID="goToPredictionLeaders"
      >
        <Text style={styles.moreText}>{`${AppStrings.prediction.VIEW_MORE} `}</Text>
        <Icon name="arrow-forward-outline" size={20} color={colors.accent.secondary} />
      </Pressable>
      <DashedSectionDivider />
    </View>
  );
}

/**
 * The minimum height of 44 keeps the link easy to tap although its text is lower.
 */
const styles = StyleSheet.create({
  block: { paddingHorizontal: ScreenSpacing.DEFAULT },
  rows: { marginTop: ScreenSpacing.DEFAULT },
  more: { flexDirection: 'row', alignSelf: 'center', alignItems: 'center', minHeight: 44, paddingHorizontal: ScreenSpacing.DEFAULT },
  moreText: { ...typography.title.semiBold, color: colors.accent.secondary },
});
