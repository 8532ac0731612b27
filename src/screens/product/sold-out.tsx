import { useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';

import { AppStrings } from '@/core/app-strings';
import type { Id } from '@/core/records/server-values';
import { Button, ButtonSize, ScreenSpacing, Text, typography } from '@/design-system';
import { useNotifyMeMutation } from '@/features/catalogue/notify-me';
import { useIsLoggedIn } from '@/state/customer';

const { UNFORTUNATELY_THIS_PRODUCT_GOT_OUT_OF_STOCK, NOTIFY_WHEN_PRODUCT_IS_BACK_IN_STOCK, WILL_NOTIFY_WHEN_AVAILABLE, GO_BACK } =
  AppStrings.product;

/** Message for a sold-out product. Signed-in customers can ask for a notification when it is back in stock. */
export function SoldOut({ productId }: { productId: Id }) {
  const navigation = useNavigation();
  const isLoggedIn = useIsLoggedIn();
  const { mutate: notifyMe, isSuccess: isNotified } = useNotifyMeMutation();
  const canRequestNotification = isLoggedIn && !isNotified;
  return (
    <View style={styles.box}>
      <Text style={styles.text}>{UNFORTUNATELY_THIS_PRODUCT_GOT_OUT_OF_STOCK}</Text>
      {isNotified && <Text style={styles.text}>{WILL_NOTIFY_WHEN_AVAILABLE}</Text>}
      {canRequestNotification ? (
        <Button
          size={ButtonSize.LARGE}
          type="outline"
          title={NOTIFY_WHEN_PRODUCT_IS_BACK_IN_STOCK}
          onPress={() => notifyMe({ product: productId })}
          testID="notifyMeButton"
        />
      ) : (
        <Button size={ButtonSize.LARGE} type="outline" title={GO_BACK} onPress={navigation.goBack} testID="goBackButton" />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { gap: ScreenSpacing.DEFAULT, marginTop: ScreenSpacing.LARGE },
  text: { ...typography.body.default, textAlign: 'center' },
});
