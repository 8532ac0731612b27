import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AppStrings } from '@/core/app-strings';
import { BorderRadius, FontWeights, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { DynamicHeightImage } from '@/design-system/dynamic-height-image';
import { useCustomerName } from '@/state/customer';
import { useIsActiveSubscriber, useIsVipResubscription, useResubscriptionBannerData } from '@/state/subscription';
import { useActiveVipBenefits, useIsVipEnabled, useSubscriptionAssets } from '@/state/vip-config';
import { useSubscriptionLabels } from '@/state/vip-texts';

import { GradientText } from './gradient-text';
import { VipFaqList } from './membership-questions';
import { SubscriptionPlanList } from './plan-list';
import { TermsLink } from './terms-link';

/** Header image of the membership. Former members also see an invitation to subscribe again. */
function VIPHeader({ isInSheet }: { isInSheet: boolean }) {
  const { top } = useSafeAreaInsets();
  const { screenHeader } = useSubscriptionAssets();
  const isMember = useIsActiveSubscriber();
  const isResubscription = useIsVipResubscription();
  const { title, subTitle } = useResubscriptionBannerData();
  return (
    <View style={[styles.header, isInSheet ? styles.inSheet : styles.onPage, { paddingTop: top + (isInSheet ? 20 : 72) }]}>
      <DynamicHeightImage source={{ uri: screenHeader }} fallbackAspectRatio={2.66} />
      {isResubscription && !isMember && (
        <View style={styles.message}>
          <Text style={styles.messageTitle}>{title}</Text>
          <Text style={[styles.text, styles.subTitle]}>{subTitle}</Text>
        </View>
      )}
    </View>
  );
}

function VIPBenefitsList() {
  const benefits = useActiveVipBenefits();
  const name = useCustomerName();
  const { greeting } = useSubscriptionLabels();
  if (!benefits) return null;
  return (
    <View style={styles.benefits}>
      <Text style={[styles.text, styles.indented]}>{`${greeting} ${name}`}</Text>
      <Text style={[styles.text, styles.indented]}>{benefits.title}</Text>
      {benefits.benefits?.map(({ title = '', body = '' }, index) => (
        <View key={index} style={styles.benefit}>
          <View style={styles.bullet} />
          <View style={styles.benefitTexts}>
            <Text style={styles.benefitTitle}>{title}</Text>
            <Text style={styles.text}>{body}</Text>
          </View>
        </View>
      ))}
    </View>
  );
}

function PlanSelection({ onAddToCart }: { onAddToCart: () => void }) {
  const { choosePlan } = useSubscriptionLabels();
  return (
    <View style={styles.selection}>
      <View style={styles.heading}>
        <View style={styles.line} />
        <GradientText style={styles.headingText}>{choosePlan}</GradientText>
        <View style={styles.line} />
      </View>
      <SubscriptionPlanList columnView onAddToCart={onAddToCart} />
    </View>
  );
}

interface Props {
  /** Whether the content is in a bottom sheet, which has less space than the membership screen. */
  isInSheet?: boolean;
  onAddToCart: () => void;
  /** Called when the customer opens the FAQ, which appears at the end of the content. */
  onFaqOpen?: () => void;
}

/** Membership content: the plans for sale, or the benefits for customers who are already members. */
export function MembershipPage({ isInSheet = false, onAddToCart, onFaqOpen }: Props) {
  const isEnabled = useIsVipEnabled();
  const isMember = useIsActiveSubscriber();
  const [isFaqOpen, setFaqOpen] = useState(false);
  if (!isEnabled) return null;
  function openFaq(): void {
    setFaqOpen(true);
    onFaqOpen?.();
  }
  return (
    <>
      <VIPHeader isInSheet={isInSheet} />
      {isMember ? <VIPBenefitsList /> : <PlanSelection onAddToCart={onAddToCart} />}
      {isFaqOpen ? (
        <>
          <VipFaqList />
          <View style={styles.terms}>
            <TermsLink title={AppStrings.VIP.TERMS_AND_CONDITION} testID="openTermsPopup" />
          </View>
        </>
      ) : (
        <Pressable
          accessibilityRole="button"
          onPress={openFaq}
          style={[styles.link, isInSheet && styles.linkInSheet]}
          testID="knowMoreButton"
        >
          <Text style={styles.linkText}>{AppStrings.VIP.KNOW_MORE}</Text>
        </Pressable>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  header: { marginHorizontal: ScreenSpacing.DEFAULT },
  onPage: { marginVertical: '15%' },
  inSheet: { marginTop: 24, marginBottom: 40 },
  // Extends into the space below the header.
  message: { marginTop: 18, marginBottom: -18, padding: 16, borderRadius: BorderRadius.LARGE, backgroundColor: colors.subscription.veil },
  messageTitle: { ...typography.title.bold, fontSize: 20, lineHeight: 26, marginBottom: 8, color: colors.neutral.white },
  text: { ...typography.body.default, color: colors.neutral.white },
  subTitle: { lineHeight: 18 },
  benefits: { gap: 8, marginTop: 20, marginHorizontal: ScreenSpacing.DEFAULT },
  // Aligns with the texts next to the bullets.
  indented: { marginLeft: 13 },
  benefit: { flexDirection: 'row', gap: 8 },
  bullet: { width: 5, height: 5, marginTop: 8, borderRadius: 5, backgroundColor: colors.subscription.gold_text },
  benefitTexts: { flex: 1 },
  benefitTitle: { ...typography.body.default, fontWeight: FontWeights.BOLD, color: colors.subscription.gold_text },
  selection: { marginHorizontal: ScreenSpacing.DEFAULT, marginBottom: 16 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  headingText: typography.title.semiBold,
  line: { flex: 1, height: 1, backgroundColor: colors.subscription.gold },
  link: { minHeight: 44, alignSelf: 'center', justifyContent: 'center', marginVertical: 4 },
  linkInSheet: { marginBottom: 44 },
  terms: { marginTop: 4, marginBottom: 34 },
  linkText: { ...typography.body.default, textAlign: 'center', textDecorationLine: 'underline', color: colors.neutral.white },
});
