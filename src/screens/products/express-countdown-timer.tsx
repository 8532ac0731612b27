import { useEffect } from 'react';
import { StyleSheet } from 'react-native';

import { useCountDownWithEndTime } from '@/components/countdown/counters';
import { useTicking } from '@/components/countdown/ticker';
import { AppStrings } from '@/core/app-strings';
import type { Id } from '@/core/records/server-values';
import { BorderRadius, FontWeights, Gradient, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { LinearGradient } from '@/design-system/linear-gradient';
import { isStoreOpen } from '@/state/store-hours';
import { refreshOpenStores, useExpressStoreById, useSetDeliveryMode } from '@/state/stores';

const MINUTES_PER_HOUR = 60;

/** Counts down the last minutes before an express store closes. Then the whole app shows it as closed and selects scheduled delivery. */
export function ExpressCountdownTimer({ storeId }: { storeId: Id }) {
  const store = useExpressStoreById(storeId);
  const timer = useCountDownWithEndTime({
    endTime: store?.closesAt,
    duration: Number(store?.notice_before_min) / MINUTES_PER_HOUR,
    format: 'mm[:]ss',
  });
  const isOpen = useTicking(() => isStoreOpen(store));
  const { setScheduledExpressMode } = useSetDeliveryMode();
  useEffect(() => {
    if (isOpen) return;
    refreshOpenStores();
    setScheduledExpressMode();
  }, [isOpen, setScheduledExpressMode]);

  if (!timer) return null;
  return (
    <LinearGradient colors={[Gradient.START, Gradient.END]} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} style={styles.strip}>
      <Text style={styles.text}>{`${AppStrings.expressStore.EXPRESS_STORE_WILL_CLOSE_IN} ${timer}`}</Text>
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  strip: { marginHorizontal: ScreenSpacing.DEFAULT, marginBottom: ScreenSpacing.EXTRA_LARGE, padding: 8, borderRadius: BorderRadius.LARGE },
  text: { ...typography.body.default, fontWeight: FontWeights.MEDIUM, color: colors.neutral.white, textAlign: 'center' },
});
