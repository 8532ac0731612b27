import { useEffect, useRef, useState } from 'react';
import { Animated, Easing, Platform, StyleSheet, View } from 'react-native';

import { formatCompactPrice } from '@/core/product-service';
import { CustomIconNames, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import { roundFloat } from '@/features/cart/cart-model';
import { usePriceText } from '@/state/app-init';
import type { ProgressiveOffer } from '@/state/progressive-offers';

import { getFilledPercentage } from './offer-progress';
import { ProgressiveBar } from './progressive-bar';
import { ProgressiveOfferText } from './progressive-offer-text';

const FADE = { toValue: 1, duration: 200, easing: Easing.inOut(Easing.ease), useNativeDriver: Platform.OS !== 'web' };

function useFadeOnChange(value: unknown): Animated.Value {
  const [opacity] = useState(() => new Animated.Value(1));
  const last = useRef(value);
  useEffect(() => {
    if (last.current === value) return;
    last.current = value;
    opacity.setValue(0);
    Animated.timing(opacity, FADE).start();
  }, [opacity, value]);
  return opacity;
}

interface OfferRowProps {
  /** The next offer to unlock, or the last offer if all are unlocked. */
  offer: ProgressiveOffer;
  total: number;
  isUnlocked: boolean;
}

/** Shows the amount that is missing for the next offer, or announces an unlocked offer. */
export function OfferRow({ offer, total, isUnlocked }: OfferRowProps) {
  const priceText = usePriceText(formatCompactPrice);
  const opacity = useFadeOnChange(isUnlocked);
  const unlockedOffer = total < offer.threshold && offer.previous_offer ? offer.previous_offer : offer;
  const shown = isUnlocked ? unlockedOffer : offer;
  const missing = priceText(roundFloat(Math.max(0, offer.threshold - total)));
  const filled = getFilledPercentage(offer, total);
  return (
    <View style={styles.row} testID="progressiveOffer">
      {shown.icon ? (
        <Image source={{ uri: shown.icon }} contentFit="contain" style={styles.icon} />
      ) : (
        <View style={[styles.icon, styles.disc]}>
          <Icon name={CustomIconNames.RIDER} size={24} color={colors.accent.primary} />
        </View>
      )}
      <Animated.View accessibilityLiveRegion="polite" style={[styles.texts, { opacity }]}>
        <ProgressiveOfferText
          message={isUnlocked ? shown.successMessage : shown.message?.replace('{X}', () => missing)}
          boldText={shown.offerText}
        />
        {shown.sub_message ? <Text style={styles.note}>{shown.sub_message}</Text> : null}
        {!isUnlocked && filled > 0 && <ProgressiveBar gradientWidth={filled} />}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 64, paddingVertical: 8, paddingHorizontal: ScreenSpacing.DEFAULT },
  icon: { width: 40, height: 40 },
  disc: { alignItems: 'center', justifyContent: 'center', borderRadius: 20, backgroundColor: colors.background.lightGrey },
  texts: { flex: 1, gap: 4 },
  note: { ...typography.body.small, color: colors.gray.medium },
});
