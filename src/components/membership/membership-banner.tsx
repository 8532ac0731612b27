import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet, View } from 'react-native';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { Analytics } from '@/analytics/analytics';
import { openRoute } from '@/components/open-route';
import { SubscriptionState } from '@/core/constants';
import { BorderRadius, FontWeights, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import { useIsSubscriptionProductInCart } from '@/state/cart';
import { openPlansSheet, openStatusSheet } from '@/state/membership-sheet';
import { useIsActiveSubscriber, useIsVipResubscription, useSubscriptionState } from '@/state/subscription';
import { useIsVipEnabled, useSubscriptionAssets } from '@/state/vip-config';
import { useSubscriptionAdContent, useSubscriptionLabels } from '@/state/vip-texts';

interface BannerProps {
  title: string;
  subtitle?: string;
  action?: string;
  onPress: () => void;
  testID: string;
}

/** The frame in which the membership speaks; its picture fills the left third. */
export function SubscriptionBanner({ title, subtitle, action, onPress, testID }: BannerProps) {
  const { emptyBanner } = useSubscriptionAssets();
  return (
    <Pressable accessibilityRole="button" onPress={onPress} style={styles.banner} testID={testID}>
      <Image source={{ uri: emptyBanner }} contentFit="cover" style={StyleSheet.absoluteFill} />
      <View style={styles.content}>
        <Text style={styles.title}>{title}</Text>
        {subtitle ? <Text style={styles.subtitle}>{subtitle}</Text> : null}
        {action ? <Text style={styles.action}>{action}</Text> : null}
      </View>
    </Pressable>
  );
}

/** Tells a member how the membership stands, and everybody else what it gives. */
export function MembershipBanner({ screen }: { screen: 'menu' | 'home' }) {
  const navigation = useNavigation();
  const isEnabled = useIsVipEnabled();
  const isMember = useIsActiveSubscriber();
  const isPlanInCart = useIsSubscriptionProductInCart();
  const isResubscription = useIsVipResubscription();
  const { subscriptionState } = useSubscriptionState();
  const labels = useSubscriptionLabels();
  const advert = useSubscriptionAdContent(screen);
  if (!isEnabled || (subscriptionState === SubscriptionState.None && !isMember)) return null;
  if (isMember && !isPlanInCart) {
    const canExtend = subscriptionState === SubscriptionState.Extend;
    return <SubscriptionBanner title={labels.enjoyBenefits} action={canExtend ? labels.extendNow : labels.knowMore} onPress={openStatusSheet} testID="goToVIP" />;
  }
  if (!advert?.title) return null;
  function press(): void {
    if (isPlanInCart) return openRoute(navigation, 'Cart');
    AdjustAnalytics.trackSubscriptionBannerClick({ route: screen });
    Analytics.trackVipBannerClick({ bannerRoute: screen });
    openPlansSheet();
  }
  const action = isPlanInCart ? undefined : isResubscription ? labels.viewBenefits : labels.subscribeNow;
  return <SubscriptionBanner title={advert.title} subtitle={advert.subtitle} action={action} onPress={press} testID="adPress" />;
}

const styles = StyleSheet.create({
  banner: { width: '100%', aspectRatio: 4, borderRadius: BorderRadius.LARGE, overflow: 'hidden', backgroundColor: colors.vip.light_background },
  content: { position: 'absolute', top: 0, bottom: 0, left: '35%', right: 12, alignItems: 'flex-start', justifyContent: 'center', gap: 2 },
  title: { ...typography.body.small, lineHeight: 16, fontWeight: FontWeights.BOLD, color: colors.vip.title },
  subtitle: { ...typography.body.extraSmall, fontSize: 11, lineHeight: 13 },
  action: {
    ...typography.body.extraSmall,
    fontSize: 11,
    marginTop: 4,
    paddingHorizontal: 10,
    borderRadius: 8,
    overflow: 'hidden',
    fontWeight: FontWeights.BOLD,
    color: colors.neutral.white,
    backgroundColor: colors.subscription.brand,
  },
});
