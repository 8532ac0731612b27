import { Pressable, StyleSheet, View } from 'react-native';

import { DashedLine } from '@/components/dashed-line';
import { SubscriptionBannerContainer } from '@/components/membership/banner-pieces';
import { GoldGradient, OrvaneGradient } from '@/components/membership/gradients';
import { SubscriptionAds } from '@/components/membership/membership-banner';
import { AppStrings } from '@/core/app-strings';
import { SubscriptionState } from '@/core/constants';
import { FontWeights, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { DynamicHeightImage } from '@/design-system/dynamic-height-image';
import type { OrderReview, VipBenefits } from '@/features/checkout/order-review-model';
import { openPlansSheet } from '@/state/membership-sheet';
import { useSubscriptionState } from '@/state/subscription';
import { useSubscriptionAssets } from '@/state/vip-config';
import { useSubscriptionLabels } from '@/state/vip-texts';

const { FREE_DELIVERY, CASHBACK_AWAITING } = AppStrings.VIP;

interface SavingProps {
  title: string;
  regularAmount?: string;
  amount?: string;
}
const Saving = ({ title, regularAmount, amount }: SavingProps) => (
  <View style={styles.saving}>
    <Text style={styles.savingTitle}>{title}</Text>
    {regularAmount ? <Text style={styles.regularAmount}>{regularAmount}</Text> : null}
    <Text style={styles.amount}>{amount || '-'}</Text>
  </View>
);

/** Shows what the membership saves on this order. */
function SubscriptionOrderSavings({ savingConfig }: { savingConfig: VipBenefits }) {
  const { free_delivery: delivery, cashback } = savingConfig;
  if (!delivery || !cashback) return null;
  return (
    <SubscriptionBannerContainer style={styles.savings}>
      <Saving title={delivery.message || FREE_DELIVERY} regularAmount={delivery.delivery_charge} amount={delivery.vip_delivery_charge} />
      <DashedLine color={colors.subscription.brand_light} />
      <Saving title={cashback.message || CASHBACK_AWAITING} amount={cashback.amount} />
    </SubscriptionBannerContainer>
  );
}

function SubscriptionOrderReviewCard({ message }: { message: string }) {
  const { logo } = useSubscriptionAssets();
  const { addSubscriptionLabel } = useSubscriptionLabels();
  return (
    <Pressable accessibilityRole="button" onPress={() => openPlansSheet()} testID="vipReviewButton">
      <OrvaneGradient style={styles.card}>
        <View style={styles.logo}>
          <DynamicHeightImage source={{ uri: logo }} />
        </View>
        <Text style={styles.message}>{message}</Text>
        <GoldGradient style={styles.button}>
          <Text style={styles.buttonText}>{addSubscriptionLabel}</Text>
        </GoldGradient>
      </OrvaneGradient>
    </Pressable>
  );
}

type Review = Pick<OrderReview, 'vipConfig' | 'vipBenefits' | 'isKlvdOnlyPurchase'>;

/** Returns how to promote the membership, if at all: with a card if the server sends one for this order, else with an advert. */
function useOffer({ vipConfig, isKlvdOnlyPurchase }: Review) {
  const { subscriptionState } = useSubscriptionState();
  const isWanted = subscriptionState === SubscriptionState.Promotion && !isKlvdOnlyPurchase;
  const hasCard = vipConfig.active && vipConfig.message !== '';
  return { hasCard: isWanted && hasCard, hasAdvert: isWanted && !hasCard };
}

export function ReviewAdvert({ review }: { review: Review }) {
  const { hasAdvert } = useOffer(review);
  return hasAdvert ? (
    <View style={styles.advert}>
      <SubscriptionAds screen="review" />
    </View>
  ) : null;
}

/** Shows what the membership saves on this order, or a card that promotes the membership. */
export function ReviewMembership({ review }: { review: Review }) {
  const { hasCard } = useOffer(review);
  return (
    <>
      {review.vipBenefits && <SubscriptionOrderSavings savingConfig={review.vipBenefits} />}
      {hasCard && <SubscriptionOrderReviewCard message={review.vipConfig.message} />}
    </>
  );
}

const styles = StyleSheet.create({
  advert: { padding: ScreenSpacing.DEFAULT, paddingBottom: 0 },
  savings: { alignItems: 'stretch' },
  saving: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  savingTitle: { ...typography.body.small, flex: 1, lineHeight: 14, fontWeight: FontWeights.BOLD },
  regularAmount: { ...typography.strokedPrice.small, color: colors.gray.medium },
  amount: { ...typography.body.small, fontWeight: FontWeights.BOLD, color: colors.subscription.brand },
  card: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12, borderRadius: 12 },
  logo: { width: '25%' },
  message: { ...typography.body.small, flex: 1, fontWeight: FontWeights.BOLD, color: colors.neutral.white },
  button: { minWidth: 56, alignItems: 'center', paddingVertical: 6, paddingHorizontal: 14, borderRadius: 14 },
  buttonText: { ...typography.body.small, fontWeight: FontWeights.BOLD, color: colors.subscription.background_dark },
});
