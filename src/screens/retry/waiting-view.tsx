import { StyleSheet, View } from 'react-native';

import { Experiment } from '@/analytics/feature-flags';
import { AppStrings } from '@/core/app-strings';
import { ScreenSpacing, Text, colors, typography } from '@/design-system';
import type { PaymentStatus } from '@/features/payments/payment-status';

import { CircularProgressBar } from './circular-progress-bar';
import { Hourglass } from './hourglass';

/** Countdown while the app polls the payment status, or an hourglass if the feature flag for the countdown is off. */
export function WaitingView({ status }: { status: PaymentStatus | null }) {
  const hasCountdown = Experiment.orderRetryTimer.isNewVariant();
  return (
    <View style={styles.view}>
      {status && hasCountdown ? (
        <CircularProgressBar duration={status.pollInterval} iterations={status.pollLimit} {...status.countDownTimerInfo} />
      ) : (
        <>
          <Hourglass />
          <Text style={styles.text}>{AppStrings.orderRetry.WAIT_MESSAGE}</Text>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  view: { flex: 1, justifyContent: 'center', gap: 16, padding: ScreenSpacing.LARGE },
  text: { ...typography.body.default, textAlign: 'center', color: colors.gray.dark },
});
