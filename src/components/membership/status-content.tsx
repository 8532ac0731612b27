import { useNavigation } from '@react-navigation/native';
import dayjs from 'dayjs';
import { Pressable, StyleSheet, View } from 'react-native';

import { SubscriptionState } from '@/core/constants';
import { FontWeights, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { Image } from '@/design-system/image';
import { SHADOW_LIGHT } from '@/design-system/tokens';
import { useStoreCreditData } from '@/features/account/credit-info';
import { useSubscriptionSavings } from '@/state/customer';
import { useActiveSubscriptions, useSubscriptionState } from '@/state/subscription';
import { useSubscriptionAssets } from '@/state/vip-config';
import { useSubscriptionLabels, useVipExpiryInfo } from '@/state/vip-texts';

import { GoldGradient } from './gradients';
import { SubscriptionPlanList } from './plan-list';

function Validity() {
  const [membership] = useActiveSubscriptions();
  const { totalDays, remainingDays } = useVipExpiryInfo();
  const elapsed = totalDays ? Math.round(((totalDays - (remainingDays ?? 0)) / totalDays) * 100) : 0;
  return (
    <>
      <View style={styles.status}>
        <Text accessibilityRole="header" style={styles.heading}>
          Membership Status
        </Text>
        <GoldGradient style={styles.pill}>
          <Text style={styles.pillText}>Active</Text>
        </GoldGradient>
      </View>
      <View style={styles.row}>
        <Text style={styles.date}>Valid Until</Text>
        <Text style={styles.date}>{membership?.end_at ? dayjs(membership.end_at).format('MMM D, YYYY') : ''}</Text>
      </View>
      <View style={styles.track}>
        <View style={[styles.fill, { width: `${Math.min(100, Math.max(0, elapsed))}%` }]} />
      </View>
    </>
  );
}

/** How much a member has saved: in total, by free delivery and by cashback. */
function Savings() {
  const navigation = useNavigation();
  const { enjoyBenefits } = useSubscriptionLabels();
  const { total, freeDelivery, cashback } = useSubscriptionSavings() ?? {};
  const screenHeader = useStoreCreditData().label;
  return (
    <>
      <View style={[styles.card, styles.total]}>
        {total && <Text style={styles.totalAmount}>{total.amount}</Text>}
        <Text style={styles.totalText}>{total?.shortMessage || enjoyBenefits}</Text>
      </View>
      {(freeDelivery || cashback) && (
        <View style={styles.cards}>
          {freeDelivery && (
            <View style={[styles.card, styles.share, !cashback && styles.alone]}>
              <Text style={styles.amount}>{freeDelivery.amount}</Text>
              <Text style={styles.text}>{freeDelivery.shortMessage || 'saved on free delivery'}</Text>
            </View>
          )}
          {cashback && (
            <View style={[styles.card, styles.share]}>
              <Text style={styles.amount}>{cashback.amount}</Text>
              <Text style={styles.text}>{cashback.shortMessage || 'saved via cashback'}</Text>
              {cashback.sourceType === 'cashback' && (
                <Pressable
                  accessibilityRole="link"
                  hitSlop={12}
                  onPress={() => navigation.navigate('StoreCredit', { screenHeader })}
                  style={styles.link}
                  testID="viewCashback"
                >
                  <Text style={styles.linkText}>View cashback</Text>
                  <Icon name="chevron-forward" size={14} color={colors.subscription.brand} />
                </Pressable>
              )}
            </View>
          )}
        </View>
      )}
    </>
  );
}

/** Status of an active membership. When it ends soon, the customer can renew it here. */
export function StatusContent({ onClose }: { onClose: () => void }) {
  const { sheetHeader } = useSubscriptionAssets();
  const { subscriptionState } = useSubscriptionState();
  return (
    <View>
      <Image source={{ uri: sheetHeader }} contentFit="cover" style={styles.image} />
      <View style={styles.content}>
        <Validity />
        <Savings />
        {subscriptionState === SubscriptionState.Extend && (
          <>
            <Text accessibilityRole="header" style={styles.extend}>
              Extend Your Plan
            </Text>
            <SubscriptionPlanList mode="renew" useInPlaceLoader onUpdateComplete={onClose} />
          </>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // Slightly larger than the sheet, to hide the visible edges of the image.
  image: { width: '101%', aspectRatio: 2.273, marginTop: -1, marginLeft: -1 },
  content: { gap: 8, paddingHorizontal: ScreenSpacing.DEFAULT, paddingTop: 24, paddingBottom: 32 },
  status: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  heading: { ...typography.title.bold, fontSize: 18 },
  date: { ...typography.body.extraSmall, color: colors.neutral.black },
  text: { ...typography.body.default, fontWeight: FontWeights.MEDIUM, color: colors.neutral.black },
  pill: { minWidth: 40, alignItems: 'center', paddingVertical: 2, paddingHorizontal: 8, borderRadius: 12 },
  pillText: { ...typography.body.small, fontSize: 11, fontWeight: FontWeights.MEDIUM, color: colors.subscription.text_on_pill },
  track: { height: 11, borderRadius: 8, overflow: 'hidden', backgroundColor: colors.gray.light },
  fill: { height: 11, borderRadius: 8, backgroundColor: colors.subscription.brand },
  card: { padding: 16, borderRadius: 12, backgroundColor: colors.neutral.white, ...SHADOW_LIGHT },
  total: { alignItems: 'center', marginTop: 22, paddingVertical: 20, paddingHorizontal: 0, borderRadius: 16 },
  totalAmount: {
    ...typography.heading.default,
    fontSize: 28,
    lineHeight: 34,
    fontWeight: FontWeights.BOLD,
    color: colors.subscription.brand,
  },
  totalText: {
    ...typography.body.default,
    fontSize: 15,
    lineHeight: 18,
    maxWidth: '80%',
    fontWeight: FontWeights.MEDIUM,
    textAlign: 'center',
  },
  cards: { flexDirection: 'row', gap: 12, marginTop: 16 },
  share: { flex: 1, gap: 2, minHeight: 120 },
  alone: { minHeight: 100, alignItems: 'center', justifyContent: 'center' },
  amount: { ...typography.title.bold, fontSize: 20, lineHeight: 26 },
  link: { flexDirection: 'row', alignItems: 'center', gap: 2, marginTop: 6 },
  linkText: { ...typography.body.default, fontWeight: FontWeights.MEDIUM, color: colors.subscription.brand },
  // Compensates for the top margin of the plan list below.
  extend: { ...typography.subtitle.default, fontWeight: FontWeights.BOLD, marginTop: 8, marginBottom: -32 },
});
