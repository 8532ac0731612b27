import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';

import { openRoute } from '@/components/open-route';
import { AppStrings } from '@/core/app-strings';
import { SaveOrderSlotError } from '@/core/errors';
import { to } from '@/core/result';
import type { RouteParams } from '@/core/routes';
import { ConfirmationPopup } from '@/design-system/confirmation-popup';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { cartReset, cartSync } from '@/features/cart/cart-api';
import { refreshReview } from '@/features/checkout/review-check';
import { runMutation } from '@/state/query-client';

const EXPRESS_IS_CLOSED = 'Sorry! Express store is closed right now.';
const CART_HAS_CHANGED = 'There was an error processing your order. Please try again.';
const SOLD_OUT = 'Some of the products are currently out of stock and have been removed from the cart';
const TOO_MUCH = 'The requested quantity';
const CART_IS_USELESS = [
  'There was an error processing your Express order. Please contact us or try again.',
  'Oops! Some products are not available.',
];

interface Props {
  /** Open while there is one. */
  failure: Error | null;
  onClose: () => void;
}

/** Says why there is no order, and leads to where that can be mended. */
export function OrderFailure({ failure, onClose }: Props) {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();

  /** Back to a page of the checkout; where it isn't below, it takes the place of this one. */
  function giveWayTo(name: 'DeliveryOptions' | 'AddressList'): void {
    const isBelow = navigation.getState().routes.some((route) => route.name === name);
    if (isBelow) navigation.popTo(name);
    else navigation.replace(name);
  }

  async function mendCart(): Promise<void> {
    const [, cart] = await to(runWithLoader(() => runMutation(cartSync, undefined)));
    if (!cart) return;
    const { errorMessage, itemCount } = cart;
    if (errorMessage) showErrorToast({ message: errorMessage });
    if (!itemCount || errorMessage === SOLD_OUT || errorMessage.startsWith(TOO_MUCH)) openRoute(navigation, 'Cart');
    else if (errorMessage) await runWithLoader(refreshReview);
  }

  async function goOn(): Promise<void> {
    onClose();
    if (failure instanceof SaveOrderSlotError) giveWayTo('DeliveryOptions');
    else if (failure?.message === EXPRESS_IS_CLOSED) giveWayTo('AddressList');
    else if (failure?.message === CART_HAS_CHANGED) await mendCart();
    else if (CART_IS_USELESS.includes(failure?.message ?? '')) {
      await to(runWithLoader(() => runMutation(cartReset, undefined)));
      openRoute(navigation, 'Home');
    }
  }

  return (
    <ConfirmationPopup visible={failure !== null} title={AppStrings.cart.CHECKOUT} message={failure?.message} onOkPress={() => void goOn()} onClose={onClose} />
  );
}
