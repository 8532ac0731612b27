import { useNavigation } from '@react-navigation/native';
import { ScrollView, StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { ScreenSpacing, colors } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { usePredictionWinningsQuery } from '@/features/predictions/predictions';
import { usePredictionConfig } from '@/state/app-init';

import { Faqs, Prizes, Rules } from './contest-terms';
import { DashedSectionDivider } from './dashed-section-divider';
import { PredictionGame } from './prediction-game';
import { PredictionLeaderBoard } from './prediction-leader-board';
import { PredictionWinnings, hasWinnings } from './prediction-winnings';

/** Game in which customers predict the winner of the next match and can win Kelcoin. */
export function PredictAndWinScreen() {
  const navigation = useNavigation();
  const paddingBottom = useBottomInset();
  const { data: winnings } = usePredictionWinningsQuery();
  const { prizes, rules, note, faqs } = usePredictionConfig() ?? {};
  return (
    <ScrollView bounces={false} overScrollMode="never" style={styles.page} contentContainerStyle={[styles.content, { paddingBottom }]}>
      {hasWinnings(winnings) && (
        <View style={styles.section}>
          <PredictionWinnings
            data={winnings}
            navigationText={AppStrings.prediction.VIEW_RESULTS}
            navigationAction={() => navigation.navigate('PredictionResults')}
          />
          <DashedSectionDivider />
        </View>
      )}
      <View style={styles.section}>
        <PredictionGame />
        <DashedSectionDivider />
        <Prizes prizes={prizes} />
      </View>
      <PredictionLeaderBoard />
      <View style={styles.section}>
        <Rules rules={rules} note={note} />
        <Faqs faqs={faqs} />
      </View>
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  content: { paddingTop: ScreenSpacing.DEFAULT },
  section: { paddingHorizontal: ScreenSpacing.DEFAULT },
});
