import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { MenuItem } from '@/components/menu/menu-item';
import { AppStrings } from '@/core/app-strings';
import { BorderRadius, Button, ButtonSize, ButtonTypes, Text, colors, typography } from '@/design-system';
import { useCouponDataFromCode } from '@/features/checkout/active-coupons';
import { useAppliedCouponCode } from '@/state/cart';

const { APPLY_COUPON, COUPON_APPLIED, REMOVE_COUPON } = AppStrings.orderReview;

/** The applied coupon with a button to remove it, or a link to the coupon screen. */
export function CouponBlock({ onRemove }: { onRemove: (couponCode: string) => void }) {
  const navigation = useNavigation();
  const code = useAppliedCouponCode();
  const coupon = useCouponDataFromCode(code);
  if (!code) {
    return <MenuItem hideSeparator title={APPLY_COUPON} onPress={() => navigation.navigate('Coupon')} testID="applyCouponButton" />;
  }
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <Text style={styles.code}>{code}</Text>
        {coupon?.description ? <Text style={styles.description}>{coupon.description}</Text> : null}
        <Text style={styles.applied}>{COUPON_APPLIED}</Text>
      </View>
      <Button
        size={ButtonSize.SMALL}
        type={ButtonTypes.OUTLINE}
        accentColor={colors.gray.light}
        title={REMOVE_COUPON}
        titleStyle={styles.remove}
        containerStyle={styles.button}
        onPress={() => onRemove(code)}
        testID="removeCouponButton"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12, padding: 16 },
  texts: { flexShrink: 1, maxWidth: '65%' },
  code: { ...typography.title.bold },
  description: { ...typography.body.small, color: colors.gray.dark },
  applied: { ...typography.body.default, color: colors.accent.primary },
  button: { borderRadius: BorderRadius.LARGE },
  remove: { color: colors.neutral.black, textTransform: 'capitalize' },
});
