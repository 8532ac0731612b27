import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';

import { openRoute } from '@/components/open-route';
import { store } from '@/core/cells';
import { cartReadAtom } from '@/state/cart';
import { isEmptied } from '@/state/unanswered-order';

/**
 * A browser's way back leads into the checkout again after its order was placed: there is nothing left to order there.
 * Only coming to the front counts, for the cart is also emptied below a running payment.
 */
export function useLeaveWhenBought(): void {
  const navigation = useNavigation();
  useFocusEffect(
    useCallback(() => {
      const cart = store.get(cartReadAtom);
      if (cart && isEmptied(cart)) openRoute(navigation, 'Cart');
    }, [navigation]),
  );
}
