import { useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';

import { useCountDownWithStartTime } from '@/components/countdown/counters';
import { AppStrings } from '@/core/app-strings';
import { StoreKeys } from '@/core/records/slot';
import type { Id } from '@/core/records/server-values';
import { BorderRadius, FontWeights, Gradient, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { LinearGradient } from '@/design-system/linear-gradient';
import { getClosingCount } from '@/features/catalogue/express-countdown';
import { useCountryCode } from '@/state/app-init';
import { useExpressStoreById, useSetDeliveryMode, useSetExpressAtom, useSetMiniFactoryAtom } from '@/state/stores';

/** Counts down to the closing of an express store, and closes it everywhere when the time is up. */
export function ExpressCountdownTimer({ storeId }: { storeId: Id }) {
  const store = useExpressStoreById(storeId);
  const count = getClosingCount(store, useCountryCode());
  const timer = useCountDownWithStartTime({
    startTime: count?.startTime,
    duration: count?.noticeTimeInMinutes ?? 0,
    durationUnit: 'minute',
    format: 'mm[:]ss',
    shouldStart: count !== null,
  });
  const hasCounted = useRef(false);
  const { setScheduledExpressMode } = useSetDeliveryMode();
  const setExpress = useSetExpressAtom();
  const setMiniFactory = useSetMiniFactoryAtom();

  useEffect(() => {
    if (timer) hasCounted.current = true;
    if (timer || !hasCounted.current || !store) return;
    hasCounted.current = false;
    setScheduledExpressMode();
    const write = store.type === StoreKeys.MINI_FACTORY ? setMiniFactory : setExpress;
    write({ store: { ...store, message: '', date: '', delivery: '' }, merge: true });
  }, [timer, store, setScheduledExpressMode, setExpress, setMiniFactory]);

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
