/*
 * Shows the total amount won in a row with a navigation button. The caller supplies both the
 * button's text and its action, so the same row can lead to different places. The check for
 * winnings is exported, which lets a screen hide the elements around the row by the same rule that
 * the row applies to itself.
 */
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { BorderRadius, ButtonTypes, FontWeights, IconPosition, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { SmallButton } from '@/design-system/buttons';
import type { PredictionWinningsInfo } from '@/features/predictions/predictions';
import { useCurrency } from '@/state/app-init';

interface PredictionWinningsProps {
  /**
   * Undefined as long as the query has no data; the row is then left out.
   */
  data: PredictionWinningsInfo | undefined;
  /**
   * Turned into capitals before display, so callers can pass normal text.
   */
  navigationText: string;
  navigationAction: () => void;
}

/** Returns whether the customer has won anything. An amount like "1,199" counts as well, although Number() can't read it. */
export const hasWinnings = (data: PredictionWinningsInfo | undefined): boolean =>
  data?.cashbackWon !== undefined && Number(data.cashbackWon) !== 0;

/** Shows the total winnings, with a link to the results or to the wallet. */
export function PredictionWinnings({ data, navigationText, navigationAction }: PredictionWinningsProps) {
  // Must be called before the early return, so that the hook also runs in renders without
  // winnings.
  const currency = useCurrency();
  // Values such as 0, "0.00" and an empty text all convert to 0 and hide the row. hasWinnings
  // returns a plain boolean and doesn't narrow the type, which is why data is still read with `?.`
  // below. The amount is printed as received: "1,199" with the currency "$" becomes "$1,199", with
  // its separator intact.
  if (!hasWinnings(data)) return null;
  return (
    <View style={styles.row}>
      <View style={styles.total}>
        <Text style={styles.label}>{`${AppStrings.prediction.TOTAL_WINNINGS} `}</Text>
        <View style={styles.badge}>
          <Text style={styles.amount}>{`${currency}${data?.cashbackWon}`}</Text>
        </View>
      </View>
      <SmallButton
        type={ButtonTypes.CLEAR}
        title={navigationText.toUpperCase()}
        titleStyle={styles.link}
        accentColor={colors.gray.dark}
        icon="chevron-forward"
        iconPosition={IconPosition.RIGHT}
        iconStyle={styles.arrow}
        containerStyle={styles.button}
        onPress={navigationAction}
        testID="navigationButton"
      />
    </View>
  );
}

/**
 * The button may shrink, so a long link text gives way on a narrow screen instead of pushing the
 * amount out of the row. Its right padding is 0 to align the arrow with the edge of the content.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  total: { flexDirection: 'row', alignItems: 'center' },
  label: { ...typography.subtitle.default },
  badge: { paddingHorizontal: 6, paddingVertical: 2, borderRadius: BorderRadius.SMALL, backgroundColor: colors.prediction.winnings },
  amount: { ...typography.price.small, color: colors.neutral.white },
  link: { fontWeight: FontWeights.MEDIUM, color: colors.gray.dark },
  arrow: { marginLeft: ScreenSpacing.EXTRA_SMALL, marginRight: 0, color: colors.gray.dark },
  button: { flexShrink: 1, paddingRight: 0 },
});
