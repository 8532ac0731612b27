import { useNavigation } from '@react-navigation/native';

import { openRoute } from '@/components/open-route';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { to } from '@/core/result';
import { ConfirmationPopup } from '@/design-system/confirmation-popup';
import { showErrorToast } from '@/design-system/toasts';
import { clearCartMutation, getCartMutation } from '@/features/cart/cart-api';
import { restartReview } from '@/features/checkout/review-check';
import { getOrderRemedy, mustSeeCart } from '@/features/payments/order-remedy';
import { cartReadAtom } from '@/state/cart';
import { runToTheEnd } from '@/state/payment-lock';
import { runMutation } from '@/state/query-client';
import { isCartEmptied, isOrderUnanswered } from '@/state/unanswered-order';

/** The shop names each reason of its own for which goods leave the cart. */
const ORDERED_ELSEWHERE = 'Your cart was ordered or emptied on another phone. Please look under Orders before you order again.';

interface Props {
  /** Open while there is one. */
  failure: Error | null;
  onClose: () => void;
}

/** Says why there is no order, and leads to where that can be mended. */
export function OrderFailure({ failure, onClose }: Props) {
  const navigation = useNavigation();

  async function mendCart(): Promise<void> {
    const mayBeTaken = isOrderUnanswered();
    // What left the cart is told once, and may have been heard when the order was refused.
    const heard = store.get(cartReadAtom)?.errorMessage ?? '';
    const [, cart] = await to(runToTheEnd(() => runMutation(getCartMutation)));
    // The app leads to an order that was taken after all.
    if (!cart || (mayBeTaken && isCartEmptied(cart))) return;
    // It goes before what the goods that are left lack.
    const errorMessage = heard || cart.errorMessage || (cart.itemCount ? '' : ORDERED_ELSEWHERE);
    if (errorMessage) showErrorToast({ message: errorMessage });
    if (mustSeeCart({ ...cart, errorMessage })) openRoute(navigation, 'Cart');
    else if (errorMessage) await runToTheEnd(restartReview);
  }

  async function goOn(): Promise<void> {
    onClose();
    const remedy = failure && getOrderRemedy(failure);
    if (remedy === 'otherTime') navigation.navigate('DeliveryOptions');
    else if (remedy === 'otherAddress') navigation.navigate('AddressList');
    else if (remedy === 'freshCart') await mendCart();
    else if (remedy === 'emptyCart') {
      await to(runToTheEnd(() => runMutation(clearCartMutation)));
      openRoute(navigation, 'Home');
    }
  }

  return (
    <ConfirmationPopup
      visible={failure !== null}
      title={AppStrings.cart.CHECKOUT}
      message={failure?.message}
      onOkPress={() => void goOn()}
      onClose={onClose}
    />
  );
}
