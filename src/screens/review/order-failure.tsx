import { useNavigation } from '@react-navigation/native';

import { openRoute } from '@/components/open-route';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { to } from '@/core/result';
import { ConfirmationPopup } from '@/design-system/confirmation-popup';
import { showErrorToast } from '@/design-system/toasts';
import { clearCartMutation, getCartMutation } from '@/features/cart/cart-api';
import { restartReview } from '@/features/checkout/review-check';
import { getOrderRemedy, mustReviewCart } from '@/features/payments/order-remedy';
import { cartReadAtom } from '@/state/cart';
import { runWithBlockingLoader } from '@/state/payment-lock';
import { runMutation } from '@/state/query-client';
import { isCartEmptied, isOrderUnconfirmed } from '@/state/unconfirmed-order';

/**
 * Shown if the cart is empty without a message from the server. If the server had removed the items itself, it would have
 * sent a message.
 */
const ORDERED_ELSEWHERE = 'Your cart was ordered or emptied on another device. Please check your orders.';

interface Props {
  /** The popup is open unless this is null. */
  failure: Error | null;
  onClose: () => void;
}

/** Popup with the error from placing the order. The OK button starts the remedy, if any, such as selecting another delivery slot. */
export function OrderFailure({ failure, onClose }: Props) {
  const navigation = useNavigation();

  async function refreshCart(): Promise<void> {
    const mayBePlaced = isOrderUnconfirmed();
    // The server reports removed items only once, and the app may already have fetched that message after the rejected order.
    const knownMessage = store.get(cartReadAtom)?.errorMessage ?? '';
    const [, cart] = await to(runWithBlockingLoader(() => runMutation(getCartMutation)));
    // If the order was placed after all, OpenAcceptedOrder opens the next screen.
    if (!cart || (mayBePlaced && isCartEmptied(cart))) return;
    // The message about removed items takes precedence over problems with the remaining items.
    const errorMessage = knownMessage || cart.errorMessage || (cart.itemCount ? '' : ORDERED_ELSEWHERE);
    if (errorMessage) showErrorToast({ message: errorMessage });
    if (mustReviewCart({ ...cart, errorMessage })) openRoute(navigation, 'Cart');
    else if (errorMessage) await runWithBlockingLoader(restartReview);
  }

  async function fixProblem(): Promise<void> {
    onClose();
    const remedy = failure && getOrderRemedy(failure);
    if (remedy === 'selectSlot') navigation.navigate('DeliveryOptions');
    else if (remedy === 'selectAddress') navigation.navigate('AddressList');
    else if (remedy === 'refetchCart') await refreshCart();
    else if (remedy === 'clearCart') {
      await to(runWithBlockingLoader(() => runMutation(clearCartMutation)));
      openRoute(navigation, 'Home');
    }
  }

  return (
    <ConfirmationPopup
      visible={failure !== null}
      title={AppStrings.cart.CHECKOUT}
      message={failure?.message}
      onOkPress={() => void fixProblem()}
      onClose={onClose}
    />
  );
}
