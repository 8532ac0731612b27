import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import { Button, ButtonSize, ButtonTypes, FontWeights, ScreenSpacing, colors } from '@/design-system';
import { useBottomInset } from '@/design-system/bottom-inset';
import type { OrderDetails } from '@/features/orders/order-details';

interface Props {
  order: OrderDetails;
  params: { orderId: string; createdTimeStamp?: string };
  onCancelPress: () => void;
}

/** Bar at the bottom of the order details with the help and cancel buttons. */
export function OrderActions({ order, params, onCancelPress }: Props) {
  const navigation = useNavigation();
  const paddingBottom = useBottomInset();
  const { orderCancelable, orderIssueReportable, canUseHelp } = order;
  if (!orderCancelable && !orderIssueReportable) return null;
  return (
    <View style={[styles.bar, { paddingBottom }]}>
      {canUseHelp && (
        <View style={styles.button}>
          <Button
            size={ButtonSize.LARGE}
            type={ButtonTypes.OUTLINE}
            title={AppStrings.orderDetails.NEED_HELP}
            titleStyle={styles.help}
            icon="help"
            onPress={() => navigation.navigate('Issues', params)}
            testID="helpButton"
          />
        </View>
      )}
      {orderCancelable && (
        <View style={styles.button}>
          <Button
            size={ButtonSize.LARGE}
            title={AppStrings.ordered.CANCEL_ORDER}
            titleStyle={styles.cancel}
            icon="close-circle"
            onPress={onCancelPress}
            testID="cancelButton"
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    gap: 12,
    padding: ScreenSpacing.DEFAULT,
    borderTopWidth: 1,
    borderTopColor: colors.gray.extraLight,
    backgroundColor: colors.neutral.white,
  },
  button: { flex: 1 },
  help: { fontWeight: FontWeights.BOLD },
  cancel: { textTransform: 'uppercase' },
});
