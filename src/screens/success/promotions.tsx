import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { ImagePopup } from '@/components/media-popup/image-popup';
import { SubscriptionBannerCTA, SubscriptionBannerContainer, SubscriptionBannerContent } from '@/components/membership/banner-pieces';
import { AppStrings } from '@/core/app-strings';
import { toStringSafe } from '@/core/texts';
import type { OrderConfirmation } from '@/features/orders/order-confirmation';
import { useKLVDailyPromo } from '@/state/app-init';
import { useIsActiveSubscriber, useIsVIPPlanPurchased, useIsVipResubscription, useIsPossibleMember } from '@/state/subscription';
import { useCanShowVipSavingsBanner, useIsVipEnabled, useSubscriptionAssets } from '@/state/vip-config';
import { useSubscriptionLabels, useVipBannerSavingsMessage, useVipOrderSavings } from '@/state/vip-texts';

import { PromotionBanner, useImageSize } from './promotion-banner';

/** Loads the images of the banners early, so that their sizes are usually known when the banners appear. */
export function useBannerSizes(confirmation: OrderConfirmation | undefined) {
  const isPlanBought = useIsVIPPlanPurchased({ orderData: confirmation });
  const { purchaseBanner } = useSubscriptionAssets();
  return {
    membership: useImageSize(isPlanBought ? purchaseBanner : ''),
    dailyStore: useImageSize(toStringSafe(useKLVDailyPromo()?.banner_checkout)),
  };
}

interface MembershipProps {
  confirmation: OrderConfirmation;
  /** True while the survey about native language and home town is open. The banners for members are hidden during the survey. */
  isSurveyOpen: boolean;
  bannerSize: string | undefined;
  onPress: () => void;
}

/**
 * Shows members what they have saved on this order, and other customers what members save on shipping. If the order contains a
 * membership plan, shows a banner instead.
 */
export function MembershipPromotion({ confirmation, isSurveyOpen, bannerSize, onPress }: MembershipProps) {
  const { savings, shippingCharges, shippingDiscount } = confirmation;
  const isEnabled = useIsVipEnabled();
  const isMember = useIsActiveSubscriber();
  const mayBeMember = useIsPossibleMember();
  const isPlanBought = useIsVIPPlanPurchased({ orderData: confirmation });
  const isResubscription = useIsVipResubscription();
  const { purchaseBanner } = useSubscriptionAssets();
  const { savingsLabel, becomeMember, becomeMemberAgain } = useSubscriptionLabels();
  const savedText = useVipOrderSavings(Number(savings) > 0 ? savings : null);
  const missedText = useVipBannerSavingsMessage();
  const couldSave = useCanShowVipSavingsBanner({ shippingChanges: shippingCharges, shippingDiscount });

  if (isPlanBought)
    return isSurveyOpen ? null : <PromotionBanner imageURI={purchaseBanner} imageSize={bannerSize ?? '2x1'} onBannerPress={onPress} />;
  if (!isEnabled) return null;
  if (isMember) {
    if (!savedText || isSurveyOpen) return null;
    return (
      <SubscriptionBannerContainer onPress={onPress}>
        <SubscriptionBannerContent title={savingsLabel} subtitle={savedText} showSmallText={false} />
      </SubscriptionBannerContainer>
    );
  }
  if (!missedText || !couldSave || mayBeMember) return null;
  return (
    <SubscriptionBannerContainer onPress={onPress} testID="vipBannerView">
      <SubscriptionBannerContent title={savingsLabel} subtitle={missedText} />
      <SubscriptionBannerCTA text={isResubscription ? becomeMemberAgain : becomeMember} />
    </SubscriptionBannerContainer>
  );
}

/** Promotes KLV Daily: first in a popup, if the server enables it, then with a banner on the screen. */
export function DailyStorePromotion({ isSurveyOpen, bannerSize }: { isSurveyOpen: boolean; bannerSize: string | undefined }) {
  const navigation = useNavigation();
  const promo = useKLVDailyPromo();
  const image = toStringSafe(promo?.banner_checkout);
  const hasPopup = Boolean(image && promo?.banner_checkout_popup);
  const [isOpen, setOpen] = useState(hasPopup);
  if (!image) return null;

  const close = () => setOpen(false);
  function press(): void {
    close();
    if (promo?.page) navigation.navigate('KLVDaily');
  }
  return (
    <>
      {hasPopup && (
        <ImagePopup isRoundedCorners isOpen={isOpen} uri={image} onClose={close} onError={close} onPress={press} testID="klvdPromoPopup" />
      )}
      {!isSurveyOpen && !isOpen && (
        <PromotionBanner imageURI={image} imageSize={bannerSize ?? '3x1'} name={AppStrings.screenTitle.GROCERIES} onBannerPress={press} />
      )}
    </>
  );
}
