import { useState, type ReactElement } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { Analytics } from '@/analytics/analytics';
import { HorizontalProductTextStyles as textStyles } from '@/components/product-card/product-text-styles';
import { AppStrings } from '@/core/app-strings';
import type { CartItemModel } from '@/core/records/cart';
import type { ProductModel } from '@/core/records/product';
import { Icon, Text, colors } from '@/design-system';
import { ConfirmationPopup } from '@/design-system/confirmation-popup';
import { showErrorToast } from '@/design-system/toasts';
import { deleteFromCart } from '@/features/cart/cart-api';
import { changeCart } from '@/features/cart/change-cart';

const { REMOVE_SUBSCRIPTION_TITLE, REMOVE_SUBSCRIPTION_MESSAGE, REMOVE, YES, NO } = AppStrings.cart;

export function RemoveButton({ name, onPress }: { name: string; onPress: () => void }) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${REMOVE} ${name}`}
      hitSlop={14}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      testID="removeButton"
    >
      <Icon name="trash-outline" size={16} color={colors.extras.deliveryTime} />
      <Text style={textStyles.deliveryTimeText}>{REMOVE}</Text>
    </Pressable>
  );
}

/**
 * Removes a cart item after a confirmation popup. Render `popup` next to the card, not inside it. Otherwise, a click on the text
 * of the popup would also count as a click on the card in a browser.
 */
export function useRemoveCartItem(cartItem: CartItemModel, product: ProductModel): { askToRemove: () => void; popup: ReactElement | null } {
  const [isPopupOpen, setPopupOpen] = useState(false);
  async function remove(): Promise<void> {
    setPopupOpen(false);
    const { entity_id: entityId, cart_item_id: cartItemId } = cartItem;
    await changeCart(
      () => deleteFromCart({ entityId, cartItemId }),
      (error) => showErrorToast({ error }),
    );
    Analytics.trackRemoveFromCart({ product });
  }
  const popup = isPopupOpen ? (
    <ConfirmationPopup
      visible
      title={REMOVE_SUBSCRIPTION_TITLE}
      message={REMOVE_SUBSCRIPTION_MESSAGE}
      okText={YES}
      cancelText={NO}
      onClose={() => setPopupOpen(false)}
      onOkPress={() => void remove()}
    />
  ) : null;
  return { askToRemove: () => setPopupOpen(true), popup };
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: 4 },
  pressed: { opacity: 0.5 },
});
