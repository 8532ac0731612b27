/*
 * Combines two independent queries on one scrolling page: the total winnings at the top and the
 * past predictions below. The winnings part appears only once its data shows a win, and it has no
 * loading or failure view of its own. The history part does have one, with a retry button, so a
 * problem in one query doesn't hide the other.
 */
import { useNavigation } from '@react-navigation/native';
import { ScrollView, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { usePredictionHistory, usePredictionWinningsQuery } from '@/features/predictions/predictions';

import { DashedSectionDivider } from './dashed-section-divider';
import { PastPrediction } from './past-prediction';
import { PredictionWinnings, hasWinnings } from './prediction-winnings';
import { ReloadBlock } from './reload-block';

/**
 * Rendered as its own component, so that a change in the history query doesn't render the winnings
 * again.
 */
function PastPredictions() {
  const { data, isFetching, refetch } = usePredictionHistory();
  // Tests the data rather than the fetching state, so a refetch in the background keeps the list
  // on screen. Without data, isFetching switches the block between spinner and retry button, also
  // after a tap on retry.
  if (!data) {
    return <ReloadBlock isLoading={isFetching} failureText={AppStrings.errors.SOMETHING_WENT_WRONG} onRetry={() => void refetch()} />;
  }
  // The index at the end keeps the keys unique even if two entries have the same date and teams.
  // An empty history gives an empty array, which renders nothing.
  return data.predictions.map((prediction, index) => (
    <View key={`${prediction.match_date} ${prediction.team1} ${prediction.team2} ${index}`}>
      {index > 0 && <DashedSectionDivider />}
      <PastPrediction prediction={prediction} />
    </View>
  ));
}

/** Shows the customer's predictions and their results. */
export function PredictionResultsScreen() {
  // PredictionWinnings checks hasWinnings itself, but the check is repeated below because the note
  // and the divider must disappear together with it.
  const navigation = useNavigation();
  // Added to the content and not to the scroll view, so the list can scroll behind the bottom area
  // while its last entry can still be moved clear of it.
  const paddingBottom = useBottomInset() + 2 * ScreenSpacing.DEFAULT;
  const { data: winnings } = usePredictionWinningsQuery();
  return (
    <ScrollView style={styles.page} contentContainerStyle={[styles.content, { paddingBottom }]}>
      {hasWinnings(winnings) && (
        <>
          <PredictionWinnings
            data={winnings}
            navigationText={AppStrings.prediction.VIEW_WALLET_BALANCE}
            navigationAction={() => navigation.navigate('Kelcoin')}
          />
          <Text style={styles.note}>{AppStrings.prediction.WALLET_NOTE}</Text>
          <DashedSectionDivider />
        </>
      )}
      <PastPredictions />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  content: { paddingTop: ScreenSpacing.DEFAULT, paddingHorizontal: ScreenSpacing.DEFAULT },
  note: { ...typography.body.small, marginTop: ScreenSpacing.SMALL, color: colors.gray.dark, textAlign: 'center' },
});
