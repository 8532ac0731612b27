import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet, View } from 'react-native';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { Analytics } from '@/analytics/analytics';
import { openRoute } from '@/components/open-route';
import { useAuthNavigation } from '@/components/sign-in/use-auth-navigation';
import { SubscriptionState } from '@/core/constants';
import { BorderRadius, FontWeights, Text, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import { useSubscriptionCartActions } from '@/features/membership/use-subscription-cart-actions';
import { useHasSubscriptionHomeIntroWidget } from '@/state/app-init';
import { useIsSubscriptionProductInCart } from '@/state/cart';
import { useSubscriptionExtensionStatus, useSubscriptionSavings } from '@/state/customer';
import { openMembershipSheet, openPlansSheet, openStatusSheet } from '@/state/membership-sheet';
import {
  useActiveSubscriptionsQuery,
  useCanExtendVipSubscription,
  useIsActiveSubscriber,
  useIsVipResubscription,
  useSubscriptionState,
} from '@/state/subscription';
import { useIsVipEnabled, useVipHomeIntroBannerUrl } from '@/state/vip-config';
import { useSubscriptionAdContent, useSubscriptionLabels } from '@/state/vip-texts';

import { SubscriptionBannerCTA, SubscriptionBannerContainer, SubscriptionBannerContent } from './banner-pieces';

/** Tells members that their membership ends soon, or else how much they have saved. Without savings, shows a general text. */
function SubscriptionStatus() {
  const { extendNow, knowMore, enjoyBenefits } = useSubscriptionLabels();
  const canExtend = useCanExtendVipSubscription();
  const expiry = useSubscriptionExtensionStatus();
  const total = useSubscriptionSavings()?.total;
  const isEnding = canExtend && expiry;
  const [before = '', after = ''] = (total?.message ?? '').split('{amount}');
  return (
    <>
      {isEnding || !total ? (
        <Text style={styles.message}>{isEnding ? expiry.expiry_message : enjoyBenefits}</Text>
      ) : (
        <Text style={styles.message}>
          {`${before.trim()} `}
          <Text style={styles.amount}>{` ${total.amount} `}</Text>
          {` ${after.trim()}`}
        </Text>
      )}
      <SubscriptionBannerCTA text={isEnding ? extendNow : knowMore} />
    </>
  );
}

/** Banner with the status of an active membership. */
export function SubscriptionStatusBanner() {
  const isEnabled = useIsVipEnabled();
  const isMember = useIsActiveSubscriber();
  const { subscriptionState } = useSubscriptionState();
  if (!isEnabled || !isMember || subscriptionState === SubscriptionState.InCart) return null;
  return (
    <SubscriptionBannerContainer onPress={openStatusSheet} style={styles.status} testID="goToVIP">
      <SubscriptionStatus />
    </SubscriptionBannerContainer>
  );
}

type BannerPlacement = 'menu' | 'home' | 'cart' | 'review';

function IntroBanner({ placement, onPress }: { placement: BannerPlacement; onPress: () => void }) {
  const uri = useVipHomeIntroBannerUrl();
  const hasWidget = useHasSubscriptionHomeIntroWidget();
  const { subscribeNow } = useSubscriptionLabels();
  if (!uri || (placement === 'home' && hasWidget)) return null;
  return (
    <Pressable accessibilityRole="button" accessibilityLabel={subscribeNow} onPress={onPress} style={styles.whole} testID="adPress">
      <Image source={{ uri }} contentFit="cover" style={styles.intro} />
    </Pressable>
  );
}

/** Banner that advertises the membership. Guests don't see it. If a membership plan is in the cart already, a tap opens the cart. */
export function SubscriptionAds({ screen }: { screen: BannerPlacement }) {
  const navigation = useNavigation();
  const { navigateToSignIn } = useAuthNavigation();
  const { resubscribe } = useSubscriptionCartActions({ signIn: navigateToSignIn });
  const { data: subscriptions } = useActiveSubscriptionsQuery();
  const isMember = useIsActiveSubscriber();
  const isPlanInCart = useIsSubscriptionProductInCart();
  const isResubscription = useIsVipResubscription();
  const { purchaseAgain, viewBenefits, subscribeNow } = useSubscriptionLabels();
  const advert = useSubscriptionAdContent(screen);
  if (!subscriptions) return null;

  function showPlans(): void {
    AdjustAnalytics.trackSubscriptionBannerClick({ route: screen });
    if (screen === 'home') return openMembershipSheet();
    openPlansSheet();
    Analytics.trackVipBannerClick({ bannerRoute: screen });
  }
  const press = () => (isPlanInCart ? openRoute(navigation, 'Cart') : showPlans());
  const isIntroduction = !isMember && !isResubscription && !isPlanInCart && (screen === 'menu' || screen === 'home');
  if (isIntroduction) return <IntroBanner placement={screen} onPress={press} />;
  const canBuyAgain = isResubscription && (screen === 'menu' || screen === 'home');
  return (
    <SubscriptionBannerContainer onPress={press} testID="adPress">
      <SubscriptionBannerContent title={advert?.title} subtitle={advert?.subtitle} />
      {!isPlanInCart && (
        <View style={styles.actions}>
          {canBuyAgain && <SubscriptionBannerCTA variant="medium" text={purchaseAgain} onPress={() => void resubscribe()} />}
          <SubscriptionBannerCTA variant="medium" text={isResubscription ? viewBenefits : subscribeNow} onPress={showPlans} />
        </View>
      )}
    </SubscriptionBannerContainer>
  );
}

/**
 * Membership banner of the account screen, for signed-in customers: the status for members without a plan in the cart, otherwise an
 * advertisement.
 */
export function MembershipBanner() {
  const isEnabled = useIsVipEnabled();
  const isMember = useIsActiveSubscriber();
  const isPlanInCart = useIsSubscriptionProductInCart();
  if (!isEnabled) return null;
  return isMember && !isPlanInCart ? <SubscriptionStatusBanner /> : <SubscriptionAds screen="menu" />;
}

const styles = StyleSheet.create({
  status: { alignItems: 'center' },
  message: { ...typography.body.small, lineHeight: 16, fontWeight: FontWeights.MEDIUM, textAlign: 'center' },
  amount: { fontSize: 13, fontWeight: FontWeights.BOLD },
  whole: { width: '100%' },
  intro: { width: '100%', aspectRatio: 4, borderRadius: BorderRadius.LARGE },
  actions: { flexDirection: 'row', alignSelf: 'stretch', justifyContent: 'space-between', gap: 8 },
});
