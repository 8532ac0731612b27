import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';

import { openRoute } from '@/components/open-route';
import { store, useAtomValue } from '@/core/atoms';
import { cartReadAtom } from '@/state/cart';
import { areLinksHeld } from '@/state/payment-lock';
import { vipCartUpdatingReadAtom } from '@/state/subscription';
import { isCartEmptied } from '@/state/unanswered-order';

/**
 * There is nothing left to order once the cart is empty: a browser's way back may lead into the checkout again after the
 * order was placed, or another window has placed it meanwhile. Below a running payment the cart is emptied as well.
 */
export function useLeaveWhenBought(): void {
  const navigation = useNavigation();
  const isPlanChanging = useAtomValue(vipCartUpdatingReadAtom);
  useFocusEffect(
    useCallback(() => {
      // The former plan leaves the cart first, and may be all that is in it.
      if (isPlanChanging) return undefined;
      const leave = () => {
        const cart = store.get(cartReadAtom);
        if (cart && isCartEmptied(cart)) openRoute(navigation, 'Cart');
      };
      leave();
      return store.sub(cartReadAtom, () => {
        if (!areLinksHeld()) leave();
      });
    }, [isPlanChanging, navigation]),
  );
}
