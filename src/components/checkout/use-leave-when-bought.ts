import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';

import { openRoute } from '@/components/open-route';
import { store } from '@/core/cells';
import { cartReadAtom } from '@/state/cart';
import { areLinksHeld } from '@/state/payment-lock';
import { isEmptied } from '@/state/unanswered-order';

/**
 * There is nothing left to order once the cart is empty: a browser's way back may lead into the checkout again after the
 * order was placed, or another window has placed it meanwhile. Below a running payment the cart is emptied as well.
 */
export function useLeaveWhenBought(): void {
  const navigation = useNavigation();
  useFocusEffect(
    useCallback(() => {
      const leave = () => {
        const cart = store.get(cartReadAtom);
        if (cart && isEmptied(cart)) openRoute(navigation, 'Cart');
      };
      leave();
      return store.sub(cartReadAtom, () => {
        if (!areLinksHeld()) leave();
      });
    }, [navigation]),
  );
}
