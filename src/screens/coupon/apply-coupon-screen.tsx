import { useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';
import { FlatList, Keyboard, Pressable, StyleSheet, View } from 'react-native';

import { AdjustAnalytics } from '@/analytics/adjust-events';
import { FirebaseAnalytics } from '@/analytics/firebase';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { GlobalError, hasNoResponse } from '@/core/errors';
import { to } from '@/core/result';
import { FontWeights, InputField, InputTypes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import { showErrorToast, showInfoToast } from '@/design-system/toasts';
import { applyCouponMutation } from '@/features/checkout/apply-coupon';
import { useActiveCoupons, type Coupon } from '@/features/checkout/active-coupons';
import { ORDER_REVIEW_QUERY } from '@/features/checkout/order-review';
import type { OrderReview } from '@/features/checkout/order-review-model';
import { restartReview } from '@/features/checkout/review-check';
import { globalErrorWriteAtom } from '@/state/global-error';
import { runWithBlockingLoader } from '@/state/payment-lock';
import { queryClient, runMutation } from '@/state/query-client';

import { CouponCard } from './coupon-card';

const { ENTER_CODE, APPLY } = AppStrings.orderReview;
const { PLEASE_ENTER_COUPON, COUPON_CODE } = AppStrings.applyCoupon;
const Gap = () => <View style={styles.gap} />;

/** Lets the customer enter a coupon code or apply one of their coupons. */
export function ApplyCouponScreen() {
  const navigation = useNavigation();
  const { name: route } = useRoute();
  const paddingBottom = useBottomInset();
  const coupons = useActiveCoupons();
  const [typed, setTyped] = useState('');

  async function apply(couponCode: string): Promise<void> {
    if (!couponCode) return showInfoToast({ message: PLEASE_ENTER_COUPON });
    Keyboard.dismiss();
    const previousReview = queryClient.getQueryData<OrderReview>(ORDER_REVIEW_QUERY);
    const [error, response] = await to(
      runWithBlockingLoader(async () => {
        const [failure, result] = await to(runMutation(applyCouponMutation, { couponCode }));
        if (!failure) FirebaseAnalytics.trackApplyPromoCode({ status: result.error ? 'invalid' : 'valid', couponCode });
        if (failure ? hasNoResponse(failure) : !result.error) await restartReview();
        if (failure) throw failure;
        return result;
      }),
    );
    if (error) return showErrorToast({ error });
    if (response.error) {
      store.set(globalErrorWriteAtom, new GlobalError({ title: COUPON_CODE, message: String(response.error) }));
      setTyped('');
    } else if (navigation.isFocused()) navigation.goBack();
    AdjustAnalytics.trackPromoCodeClick({
      couponCode,
      couponStatus: response.error ? 'invalid' : 'valid',
      orderData: previousReview,
      route,
    });
  }

  return (
    <View style={styles.page}>
      <View style={styles.field}>
        <View style={styles.input}>
          <InputField
            type={InputTypes.FORM}
            value={typed}
            onChangeText={(text) => setTyped(text.toUpperCase())}
            placeholder={ENTER_CODE}
            accessibilityLabel={ENTER_CODE}
            autoCapitalize="characters"
            autoCorrect={false}
            onSubmitEditing={() => void apply(typed.trim())}
            testID="couponInput"
          />
        </View>
        <Pressable accessibilityRole="button" hitSlop={12} onPress={() => void apply(typed.trim())} testID="applyCoupon">
          <Text style={styles.apply}>{APPLY}</Text>
        </Pressable>
      </View>
      <FlatList<Coupon>
        bounces={false}
        keyboardShouldPersistTaps="handled"
        data={coupons}
        keyExtractor={({ code }) => code}
        renderItem={({ item }) => <CouponCard coupon={item} onApplyPress={(code) => void apply(code)} />}
        ItemSeparatorComponent={Gap}
        contentContainerStyle={[styles.list, { paddingBottom }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.neutral.white },
  field: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: ScreenSpacing.DEFAULT, backgroundColor: colors.background.light },
  input: { flex: 1 },
  apply: { ...typography.body.default, fontWeight: FontWeights.BOLD, textTransform: 'uppercase', color: colors.extras.orange },
  list: { padding: ScreenSpacing.DEFAULT },
  gap: { height: 16 },
});
