/*
 * Holds the pill-shaped buttons that appear below a match: save, log in and share. They share one
 * base style and add a colour variant to it. The save button leaves its action to the caller,
 * while the other two find their own target through navigation or the prediction configuration.
 */
import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet, View } from 'react-native';

import { openExternalLink } from '@/components/open-external-link';
import { AppStrings } from '@/core/app-strings';
import { getWhatsAppLink } from '@/core/texts';
import { FontWeights, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { usePredictionConfig } from '@/state/app-init';

const texts = AppStrings.prediction;

interface PredictionSubmitButtonProps {
  /**
   * Affects the look only. The caller's onPress has to deal with a tap that comes without a
   * selection.
   */
  canSavePrediction: boolean;
  onPress: () => void;
}

/** Saves the prediction. Looks disabled until a team is selected, but still accepts taps, which then show the reason. */
export const PredictionSubmitButton = ({ canSavePrediction, onPress }: PredictionSubmitButtonProps) => (
  <Pressable
    accessibilityRole="button"
    onPress={onPress}
    style={[styles.pill, canSavePrediction ? styles.ready : styles.idle]}
    testID="predictionSaveButton"
  >
    <Text style={[styles.bold, canSavePrediction && styles.readyText]}>{texts.SAVE_PREDICTION}</Text>
    <Text style={[styles.small, canSavePrediction && styles.readyText]}>{texts.SAVE_SUBTEXT}</Text>
  </Pressable>
);

/**
 * Opens the sign-in route with `from` set to "Prediction", which tells that route where the
 * customer came from.
 */
export function PredictionLoginButton() {
  const navigation = useNavigation();
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() => navigation.navigate('SignIn', { from: 'Prediction' })}
      style={[styles.pill, styles.outlined]}
      testID="goToSignIn"
    >
      <Text style={[styles.pinkText, styles.tall]}>{texts.LOGIN}</Text>
    </Pressable>
  );
}

/**
 * Stands in for the save button once a prediction exists. It has two forms: a pressable pill that
 * opens WhatsApp, or a plain label when there is nothing to share.
 */
export function PredictionShareButton() {
  const shareText = usePredictionConfig()?.share_text;
  // Covers a configuration that isn't there yet as well as one without a share text. The label is
  // a View, not a Pressable, so it doesn't announce itself as a button that does nothing.
  if (!shareText) {
    return (
      <View style={[styles.pill, styles.outlined]}>
        <Text style={[styles.pinkText, styles.tall]}>{texts.PREDICTION_SAVED}</Text>
      </View>
    );
  }

  // The last argument is the text for the case that the link can't be opened, for example because
  // WhatsApp isn't installed.
  const share = () => void openExternalLink(getWhatsAppLink(shareText), texts.UNABLE_TO_SHARE);
  return (
    <Pressable accessibilityRole="button" onPress={share} style={[styles.pill, styles.outlined]} testID="predictionShareButton">
      <View style={styles.row}>
        <Icon name="logo-whatsapp" size={20} color={colors.extras.pink} />
        <Text style={[styles.pinkText, styles.tall, styles.long]}>{texts.SHARE_WITH_FRIENDS}</Text>
      </View>
    </Pressable>
  );
}

/**
 * The weight comes after the spread, so it replaces the one from the typography style. This
 * constant must stay above the style sheet, which reads it while the module loads.
 */
const semiBold = { ...typography.title.semiBold, fontWeight: FontWeights.MEDIUM };

/**
 * The border is 1 wide in the base style, so a pill keeps its size when it changes from idle to
 * ready. With the line height of 32, two paddings of 6 and two borders of 1, a one-line pill is 46
 * high, just above the minimum of 44.
 */
const styles = StyleSheet.create({
  pill: {
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 44,
    paddingVertical: 6,
    paddingHorizontal: ScreenSpacing.DEFAULT,
    borderWidth: 1,
    borderRadius: 32,
  },
  idle: { opacity: 0.25 },
  ready: { borderColor: colors.extras.pink, backgroundColor: colors.extras.pink },
  readyText: { color: colors.neutral.white },
  outlined: { borderColor: colors.extras.pink },
  bold: semiBold,
  small: typography.body.small,
  pinkText: { ...semiBold, color: colors.extras.pink },
  tall: { lineHeight: 32 },
  // Small enough for one line on a screen of 360 points.
  long: { fontSize: 14, flexShrink: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: ScreenSpacing.SMALL },
});
