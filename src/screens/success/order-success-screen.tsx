import { CommonActions, useIsFocused, useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useAdjustAnalytics } from '@/components/use-adjust-analytics';
import { useLeaveIf } from '@/components/use-leave-if';
import { AppStrings } from '@/core/app-strings';
import type { RouteParams } from '@/core/routes';
import { ClarityTracking } from '@/core/session-recording';
import { BorderRadius, Button, ButtonSize, ButtonTypes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { FormPage } from '@/design-system/form-page';
import { SkeletonLoader } from '@/design-system/skeleton-loader';
import { invalidateCart } from '@/features/cart/cart-api';
import { isParent, useOrderConfirmationQuery, type OrderConfirmation } from '@/features/orders/order-confirmation';
import { onBackPress } from '@/platform/back-press';
import { useGetAddressesQuery, useSelectedAddress } from '@/state/addresses';
import { useCustomerEmail } from '@/state/customer';
import { useGetSmallestSlotWindow } from '@/state/stores';

import { NewsletterButton } from './newsletter';
import { OrderSuccess } from './order-success';
import { OrderSuccessCheckMark } from './order-success-check-mark';
import { DailyStorePromotion, MembershipPromotion, useBannerSizes } from './promotions';
import { RateAppButton } from './rate-app-button';
import { ReferralSourcesSurvey } from './referral-sources-survey';
import { useNativeInfoSurvey } from './use-native-info-survey';
import { useSurveys } from './use-surveys';

const { THANK_YOU_FOR_PURCHASE, SPLIT_ORDER_MESSAGE, CONTINUE_SHOPPING } = AppStrings.orderSuccess;
const CHECK_MARK_MS = 3000;
const HOME = { name: 'HomeTab', params: { screen: 'Home' } } as const;

/**
 * Returns functions that open the home screen, or another screen above it. They clear the
 * navigation history, so that the customer can't go back into the checkout.
 */
function useLeaveToHome() {
  const navigation = useNavigation();
  return {
    goHome: () => navigation.dispatch(CommonActions.reset({ index: 0, routes: [HOME] })),
    openAboveHome: (name: keyof RouteParams, params?: object) =>
      navigation.dispatch(CommonActions.reset({ index: 1, routes: [HOME, { name, params }] })),
  };
}

const OrderSuccessSkeleton = () => (
  <View style={[styles.page, styles.content]} aria-busy>
    <SkeletonLoader width="70%" height={20} skeletonStyles={styles.centred} />
    <SkeletonLoader width="100%" height={40} />
    <SkeletonLoader width="100%" height={200} skeletonStyles={styles.block} />
    <SkeletonLoader width="100%" height={100} skeletonStyles={[styles.block, styles.last]} />
    {[1, 2, 3].map((button) => (
      <SkeletonLoader key={button} height={44} skeletonStyles={styles.button} />
    ))}
  </View>
);

interface ThankYouProps {
  confirmation: OrderConfirmation;
  surveys: ReturnType<typeof useSurveys>;
  bannerSizes: ReturnType<typeof useBannerSizes>;
  email: string;
}

function ThankYou({ confirmation, surveys, bannerSizes, email }: ThankYouProps) {
  const { goHome, openAboveHome } = useLeaveToHome();
  const { survey, sources, endSurvey } = surveys;
  const { form, sheet } = useNativeInfoSurvey(endSurvey);
  const isSurveyOpen = survey === 'native';
  return (
    <>
      <FormPage>
        <View style={styles.parts}>
          <Text accessibilityRole="header" style={styles.title}>
            {THANK_YOU_FOR_PURCHASE}
          </Text>
          {confirmation.isSplitOrder && <Text style={styles.text}>{SPLIT_ORDER_MESSAGE}</Text>}
          {confirmation.orders
            .filter((order) => !isParent(order))
            .map((order) => (
              <OrderSuccess key={order.order_id} order={order} />
            ))}
          <MembershipPromotion
            confirmation={confirmation}
            isSurveyOpen={isSurveyOpen}
            bannerSize={bannerSizes.membership}
            onPress={() => openAboveHome('Vip')}
          />
          <DailyStorePromotion isSurveyOpen={isSurveyOpen} bannerSize={bannerSizes.dailyStore} />
          {isSurveyOpen ? (
            form
          ) : (
            <>
              <RateAppButton />
              <NewsletterButton firstEmail={email} />
              <Button
                size={ButtonSize.LARGE}
                type={ButtonTypes.OUTLINE}
                accentColor={colors.gray.medium}
                title={CONTINUE_SHOPPING}
                onPress={goHome}
                testID="continueButton"
              />
            </>
          )}
          {survey === 'referral' && sources.length > 0 && <ReferralSourcesSurvey sources={sources} onSubmitReferralSource={endSurvey} />}
        </View>
      </FormPage>
      {sheet}
    </>
  );
}

/**
 * Confirms the placed order and shows its shipments and delivery times. If the server returns an order to track, the tracking screen
 * replaces this one after three seconds.
 */
export function OrderSuccessScreen() {
  const navigation = useNavigation();
  const { orderId } = useRoute<RouteProp<RouteParams, 'Success'>>().params;
  const isFocused = useIsFocused();
  const address = useSelectedAddress();
  const { isLoading: isAddressLoading } = useGetAddressesQuery();
  const { openAboveHome } = useLeaveToHome();
  const { data: confirmation, isError } = useOrderConfirmationQuery({ orderId, slotWindow: useGetSmallestSlotWindow() });
  const [shouldShowCheckMark, setShouldShowCheckMark] = useState(true);
  const surveys = useSurveys();
  const bannerSizes = useBannerSizes(confirmation);
  // The newsletter form suggests the email address that was known when this screen opened, even if the customer data is refetched.
  const [email] = useState(useCustomerEmail());
  useAdjustAnalytics();
  useEffect(() => (isFocused ? onBackPress(() => true) : undefined), [isFocused]);

  // The order is placed, even if its confirmation can't be loaded. Refetch the cart and show the order in the list.
  useEffect(() => {
    if (isError) invalidateCart();
  }, [isError]);
  useLeaveIf(isError, () => openAboveHome('Orders'));

  const isConfirmed = confirmation !== undefined;
  const trackedId = confirmation?.trackedId;
  useEffect(() => {
    if (!isConfirmed) return undefined;
    ClarityTracking.setCustomTag('payment_status', 'success');
    navigation.setOptions({ headerShown: false });
    const timer = setTimeout(() => {
      navigation.setOptions({ headerShown: true });
      setShouldShowCheckMark(false);
      // A link that was opened during the payment may have opened another screen above this one.
      if (trackedId && navigation.isFocused()) openAboveHome('Track', { orderId: String(trackedId) });
    }, CHECK_MARK_MS);
    return () => clearTimeout(timer);
    // oxlint-disable-next-line react/exhaustive-deps -- run only once per order
  }, [isConfirmed]);

  // The check mark appears together with the address. If the app has restarted during the payment, the address has to load first.
  if (!confirmation || (shouldShowCheckMark && isAddressLoading)) return <OrderSuccessSkeleton />;
  if (shouldShowCheckMark && address) return <OrderSuccessCheckMark address={address} progressBarDuration={CHECK_MARK_MS} />;
  return <ThankYou confirmation={confirmation} surveys={surveys} bannerSizes={bannerSizes} email={email} />;
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  content: { padding: ScreenSpacing.DEFAULT },
  centred: { alignSelf: 'center', marginBottom: ScreenSpacing.DEFAULT },
  block: { marginTop: ScreenSpacing.LARGE, borderRadius: BorderRadius.LARGE },
  last: { marginBottom: ScreenSpacing.LARGE },
  button: { marginHorizontal: ScreenSpacing.DEFAULT, marginBottom: ScreenSpacing.DEFAULT, borderRadius: BorderRadius.LARGE },
  parts: { gap: 16 },
  title: { ...typography.title.bold, fontSize: 18, textAlign: 'center', color: colors.accent.secondary },
  text: { ...typography.body.default, textAlign: 'center' },
});
