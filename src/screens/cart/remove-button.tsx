import { useState } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { AppStrings } from '@/core/app-strings';
import type { CartItemModel } from '@/core/records/cart';
import type { ProductModel } from '@/core/records/product';
import { Icon, Text, colors } from '@/design-system';
import { ConfirmationPopup } from '@/design-system/confirmation-popup';
import { showErrorToast } from '@/design-system/toasts';
import { deleteFromCart } from '@/features/cart/cart-api';
import { useCartChange } from '@/features/cart/use-cart-change';
import { HorizontalProductTextStyles as textStyles } from '@/components/product-card/product-text-styles';

const { REMOVE_SUBSCRIPTION_TITLE, REMOVE_SUBSCRIPTION_MESSAGE, REMOVE, YES, NO } = AppStrings.cart;

/** Takes a whole line out of the cart, once the shopper has said it twice. */
export function RemoveButton({ cartItem, product }: { cartItem: CartItemModel; product: ProductModel }) {
  const [isAsking, setAsking] = useState(false);
  const changeCart = useCartChange();
  async function remove(): Promise<void> {
    setAsking(false);
    const { entity_id: entityId, cart_item_id: cartItemId } = cartItem;
    await changeCart(() => deleteFromCart({ entityId, cartItemId }), (error) => showErrorToast({ error }));
    Analytics.trackRemoveFromCart({ product });
  }
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${REMOVE} ${cartItem.name}`}
        hitSlop={8}
        onPress={() => setAsking(true)}
        style={({ pressed }) => [styles.button, pressed && styles.pressed]}
        testID="removeButton"
      >
        <Icon name="trash-outline" size={16} color={colors.extras.deliveryTime} />
        <Text style={textStyles.deliveryTimeText}>{REMOVE}</Text>
      </Pressable>
      <ConfirmationPopup
        visible={isAsking}
        title={REMOVE_SUBSCRIPTION_TITLE}
        message={REMOVE_SUBSCRIPTION_MESSAGE}
        okText={YES}
        cancelText={NO}
        onClose={() => setAsking(false)}
        onOkPress={() => void remove()}
      />
    </>
  );
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 4, minHeight: 28 },
  pressed: { opacity: 0.5 },
});
