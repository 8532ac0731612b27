import { useNavigation } from '@react-navigation/native';

import { AppStrings } from '@/core/app-strings';
import { formatCompactPrice } from '@/core/product-service';
import { Button, ButtonSize } from '@/design-system';
import { usePriceText } from '@/state/app-init';
import { useCartItemCount, useGetCartTotal } from '@/state/cart';

const { ITEM, ITEMS, PROCEED_TO_CHECKOUT, VIEW_CART } = AppStrings.cart;

/** Button with the number of items and the total of the cart. Renders nothing while the cart is empty. */
function CartButton({ title, onPress, testID }: { title: string; onPress: () => void; testID: string }) {
  const count = useCartItemCount();
  const total = useGetCartTotal();
  const priceText = usePriceText(formatCompactPrice);
  if (count <= 0) return null;
  return (
    <Button
      size={ButtonSize.LARGE}
      leftText={`${count} ${count > 1 ? ITEMS : ITEM} | ${priceText(total)}`}
      rightText={title}
      disableTextTransform
      onPress={onPress}
      testID={testID}
    />
  );
}

export function CheckoutButton({ proceedToCheckout }: { proceedToCheckout: () => void }) {
  return <CartButton title={PROCEED_TO_CHECKOUT} onPress={proceedToCheckout} testID="proceedToCheckoutButton" />;
}

export function ViewCartButton() {
  const navigation = useNavigation();
  return <CartButton title={VIEW_CART} onPress={() => navigation.navigate('HomeTab', { screen: 'Cart' })} testID="goToCart" />;
}
