/*
 * Shows the delivery time on a product card, either as a line at the bottom or as a small chip
 * with the minutes. Both use the same limit to choose between the flash look and the plain look.
 * The line gets its time as text and derives the minutes from it, whereas the chip gets the
 * minutes directly.
 */
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { CustomIconNames, FontWeights, Icon, Text, colors, typography } from '@/design-system';
import { deliverySlotTime } from '@/state/store-slots';

import { DashedLine } from '../dashed-line';
import { FlashBadge } from '../flash-badge';
import { productTextStyles } from './product-text-styles';

const MAX_FLASH_MINUTES = 30;
const { GET_IN, MINS } = AppStrings.product;

/**
 * The limit is included: 30 minutes is a flash delivery, 31 is not. Missing minutes and 0 don't
 * count as flash, so an unknown time keeps the plain look.
 */
const isFlashDelivery = (minutes: number | undefined): minutes is number => Boolean(minutes) && (minutes as number) <= MAX_FLASH_MINUTES;

/** Line at the bottom of a card with the delivery time, or with an alert that replaces it. */
export function DeliveryLine({ deliveryTime, alert }: { deliveryTime?: string; alert?: string | null }) {
  const minutes = deliveryTime ? deliverySlotTime(deliveryTime) : undefined;
  // An alert takes priority: with an alert and 20 minutes, the line shows the alert next to the
  // rider icon, not the flash badge. Without an alert, a time above the limit appears as the
  // unchanged `deliveryTime` text.
  const isFlash = !alert && isFlashDelivery(minutes);
  return (
    <View style={styles.foot}>
      <DashedLine />
      <View style={styles.line}>
        {isFlash ? <FlashBadge size={10} /> : <Icon name={CustomIconNames.RIDER} size={18} color={colors.extras.deliveryTime} />}
        <Text numberOfLines={1} style={[productTextStyles.deliveryTimeText, isFlash && styles.flash]}>
          {alert || (isFlash ? `${GET_IN}${minutes}${MINS}` : deliveryTime)}
        </Text>
      </View>
    </View>
  );
}

/** The delivery time in minutes, for cards without a DeliveryLine. */
export function MinutesChip({ minutes }: { minutes: number }) {
  const isFlash = isFlashDelivery(minutes);
  return (
    <View style={[styles.chip, isFlash && styles.flashChip]}>
      {isFlash ? <FlashBadge isMoving size={9} /> : <Icon name="time-outline" size={11} color={colors.neutral.black} />}
      <Text style={[styles.chipText, isFlash && styles.flashText]}>{`${minutes}${MINS}`}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  foot: { marginTop: 4, marginHorizontal: -6 },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    minHeight: 28,
  },
  flash: { color: colors.accent.secondary, fontWeight: FontWeights.MEDIUM },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: 4,
    borderRadius: 4,
    backgroundColor: colors.background.lightGrey,
  },
  flashChip: { backgroundColor: colors.neutral.white },
  flashText: { color: colors.accent.secondary },
  chipText: { ...typography.body.extraSmall, fontSize: 9, lineHeight: 14, fontWeight: FontWeights.BOLD, color: colors.neutral.black },
});
