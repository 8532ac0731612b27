import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { store } from '@/core/atoms';
import { AspectRatio } from '@/core/constants';
import { formatCompactPrice } from '@/core/product-service';
import { FontWeights, Icon, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { AppSheet } from '@/design-system/app-sheet';
import { useBottomInset } from '@/design-system/bottom-inset';
import { useBottomSheetNavigationRestore } from '@/design-system/bottom-sheet-restore';
import { DynamicHeightImage } from '@/design-system/dynamic-height-image';
import { Image } from '@/design-system/image';
import { useScrollSheetBy } from '@/design-system/sheet-scroll';
import { isReviewOpen } from '@/features/checkout/review-check';
import { usePriceText } from '@/state/app-init';
import { useIsGCC } from '@/state/location-info';
import {
  closeMembershipSheet,
  planAddedFromSheetWriteAtom,
  reopenMembershipSheet,
  useMembershipSheet,
  type MembershipSheet,
  type SubscriptionBenefitProduct,
} from '@/state/membership-sheet';
import {
  useStableWhilePlanUpdates,
  useIsActiveSubscriber,
  useIsEligibleForSubscriptionBenefit,
  useSubscriptionState,
} from '@/state/subscription';
import { useSubscriptionAssets } from '@/state/vip-config';
import { useSubscriptionLabels } from '@/state/vip-texts';

import { closeProductVariants } from '../product-variants/product-variants';
import { GoldGradient, OrvaneGradient } from './gradients';
import { MembershipPage } from './membership-page';
import { SubscriptionPlanAddedPopup } from './plan-added-popup';
import { SubscriptionPlanList } from './plan-list';
import { StatusContent } from './status-content';
import { TermsLink } from './terms-link';

/** Distance that the membership sheet scrolls when the FAQ opens, so that the first questions are visible. */
const FAQ_SCROLL_DISTANCE = 150;
/** Delay before the sheet scrolls, because it can't scroll to the questions before they have rendered. */
const RENDER_MS = 100;
const MEMBERSHIP_SNAP_POINTS = ['80%'];

/** Regular price of a product, and what members save on it. */
function Benefit({ product }: { product: SubscriptionBenefitProduct }) {
  const priceText = usePriceText();
  const shortPriceText = usePriceText(formatCompactPrice);
  const isGCC = useIsGCC();
  const { logoSmall } = useSubscriptionAssets();
  const { regularPrice, andYouGet, discountType } = useStableWhilePlanUpdates(useSubscriptionLabels());
  const isUnlocked = useIsEligibleForSubscriptionBenefit();
  const { medium_image, sellingPrice, subscriptionPrice, benefit } = product;
  const amount = benefit ? priceText(benefit) : '';
  return (
    <View style={styles.benefit}>
      <Image source={{ uri: medium_image }} contentFit="contain" style={styles.image} />
      <View style={styles.texts}>
        <Text style={styles.gold}>{`${regularPrice}${sellingPrice}`}</Text>
        <Text style={styles.gold}>{`${andYouGet}${amount} ${discountType}`}</Text>
        {subscriptionPrice ? (
          <GoldGradient style={[styles.pill, isGCC && styles.widePill]}>
            <Image source={{ uri: logoSmall }} contentFit="contain" style={styles.logo} />
            <Text style={styles.pillText}>{shortPriceText(subscriptionPrice)}</Text>
            {!isUnlocked && <Icon name="lock-closed" size={14} color={colors.subscription.brand} />}
          </GoldGradient>
        ) : null}
      </View>
    </View>
  );
}

interface ContentProps {
  onClose: () => void;
}

/** Shows the membership plans for sale. With a `product`, shows its member benefit too, and hides the plans from members. */
function PlansContent({
  product,
  onClose,
  onLeave,
  onAddToCart,
}: ContentProps & { product?: SubscriptionBenefitProduct; onLeave: () => void; onAddToCart?: () => void }) {
  const paddingBottom = useSafeAreaInsets().bottom + 20;
  const { offersImage } = useSubscriptionAssets();
  const { termsApply } = useSubscriptionLabels();
  const isMember = useIsActiveSubscriber();
  return (
    <OrvaneGradient style={[styles.plans, { paddingBottom }]}>
      {product && <Benefit product={product} />}
      <DynamicHeightImage source={{ uri: offersImage }} fallbackAspectRatio={3.15} style={styles.offers} />
      {!(product && isMember) && (
        <SubscriptionPlanList useInPlaceLoader onUpdateComplete={onClose} onLeave={onLeave} onAddToCart={onAddToCart} />
      )}
      {!product && (
        <View style={styles.terms}>
          <TermsLink title={termsApply} testID="termsPopup" />
        </View>
      )}
    </OrvaneGradient>
  );
}

function MembershipContent({ onClose }: ContentProps) {
  const paddingBottom = useBottomInset() + ScreenSpacing.DEFAULT;
  const scrollSheetBy = useScrollSheetBy();
  return (
    <OrvaneGradient style={[styles.membership, { paddingBottom }]}>
      <MembershipPage
        isInSheet
        onAddToCart={onClose}
        onFaqOpen={() => void setTimeout(() => scrollSheetBy(FAQ_SCROLL_DISTANCE), RENDER_MS)}
      />
    </OrvaneGradient>
  );
}

/**
 * Returns the props of one membership sheet. The sheet closes when the customer opens a screen from it, and reopens when
 * they return.
 */
function useSheet(kind: MembershipSheet['kind']) {
  const sheet = useMembershipSheet();
  const { isVipAddToCardUpdating: isLocked } = useSubscriptionState();
  const isOpen = sheet?.kind === kind;
  const { handleManualClose, prepareForNavigation } = useBottomSheetNavigationRestore({
    type: kind,
    isOpen,
    data: sheet,
    openBottomSheet: reopenMembershipSheet,
    closeBottomSheet: closeMembershipSheet,
  });
  function onLeave(): void {
    // Also close the product variants sheet, which may be open below. Otherwise, it would reopen after the sign-in instead of this sheet.
    closeProductVariants();
    prepareForNavigation();
  }
  return { frame: { isOpen, isLocked, onClose: handleManualClose }, onLeave };
}

/** Makes the order review apply the wallet to the new total when it opens. If it is already open, this happens anyway. */
const refetchNextReview = (): void => store.set(planAddedFromSheetWriteAtom, !isReviewOpen());

const onDark = { backgroundColor: colors.subscription.background_dark };

/** All membership sheets, and the popup after a plan was added to the cart. Rendered once, above all screens. */
export function MembershipSheets() {
  const sheet = useMembershipSheet();
  const membership = useSheet('membership');
  const benefit = useSheet('benefit');
  const plans = useSheet('plans');
  const status = useSheet('status');
  const busy = useSubscriptionState().isVipAddToCardUpdating && styles.busy;
  return (
    <>
      <AppSheet {...membership.frame} {...onDark} snapPoints={MEMBERSHIP_SNAP_POINTS} radius={26}>
        <MembershipContent onClose={membership.frame.onClose} />
      </AppSheet>
      <AppSheet {...benefit.frame} {...onDark}>
        <View style={busy}>
          <PlansContent
            product={sheet?.kind === 'benefit' ? sheet.product : undefined}
            onClose={benefit.frame.onClose}
            onLeave={benefit.onLeave}
          />
        </View>
      </AppSheet>
      <AppSheet {...plans.frame} {...onDark}>
        <View style={busy}>
          <PlansContent onClose={plans.frame.onClose} onLeave={plans.onLeave} onAddToCart={refetchNextReview} />
        </View>
      </AppSheet>
      <AppSheet {...status.frame} radius={36}>
        <View style={busy}>
          <StatusContent onClose={status.frame.onClose} />
        </View>
      </AppSheet>
      <SubscriptionPlanAddedPopup />
    </>
  );
}

const styles = StyleSheet.create({
  busy: { pointerEvents: 'none' },
  plans: { padding: 20 },
  offers: { marginBottom: 8 },
  terms: { marginTop: 4 },
  membership: { flexGrow: 1 },
  benefit: { flexDirection: 'row', alignItems: 'center', gap: 16, marginBottom: 16 },
  image: { width: '40%', aspectRatio: AspectRatio.KLV, borderRadius: 8 },
  texts: { flex: 1, alignItems: 'flex-start', gap: 4 },
  gold: { ...typography.body.default, fontWeight: FontWeights.BOLD, color: colors.subscription.gold },
  pill: { flexDirection: 'row', alignItems: 'center', gap: 4, minWidth: 85, paddingRight: 12, borderRadius: 18 },
  widePill: { minWidth: 110 },
  logo: { width: 36, height: 36 },
  pillText: { ...typography.body.default, fontSize: 14, fontWeight: FontWeights.BOLD, color: colors.subscription.text_on_gold },
});
