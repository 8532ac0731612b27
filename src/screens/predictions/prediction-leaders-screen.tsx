/*
 * Shows the complete leaderboard as a page, without the limit of ten that the block on the other
 * screen applies. It uses the same query hook as that block, and LoadedPage receives the whole
 * query and hands the data to the render function.
 */
import { StyleSheet, View } from 'react-native';

import { LoadedPage } from '@/components/loaded-page';
import { AppStrings } from '@/core/app-strings';
import { ScreenSpacing } from '@/design-system';
import { usePredictionLeaderBoardQuery } from '@/features/predictions/predictions';

import { LeaderRow } from './leader-row';
import { PredictionTitle } from './prediction-title';

export function PredictionLeadersScreen() {
  const query = usePredictionLeaderBoardQuery();
  // Leaves the page blank during the first load, so LoadedPage is mounted once that load has
  // ended, with data or with an error.
  if (query.isLoading) return null;
  return (
    <LoadedPage query={query}>
      {(data) => (
        <>
          <View style={styles.title}>
            <PredictionTitle title={AppStrings.prediction.TOP_WINNERS} />
          </View>
          {data?.leaderboard.map((leader, index) => (
            <LeaderRow key={index} leader={leader} />
          ))}
        </>
      )}
    </LoadedPage>
  );
}

const styles = StyleSheet.create({ title: { marginTop: ScreenSpacing.SMALL, marginBottom: ScreenSpacing.DEFAULT } });
