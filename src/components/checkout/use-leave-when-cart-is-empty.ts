import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback } from 'react';

import { openRoute } from '@/components/open-route';
import { store, useAtomValue } from '@/core/atoms';
import { cartReadAtom } from '@/state/cart';
import { areLinksBlocked } from '@/state/payment-lock';
import { vipCartUpdatingReadAtom } from '@/state/subscription';
import { isCartEmptied } from '@/state/unconfirmed-order';

/**
 * Returns from a checkout screen to the cart if the cart has been emptied. For example, another window may have placed the order,
 * or the customer has placed it and later taps the browser's back button. The screen stays open during its own payment, although
 * placing the order empties the cart.
 */
export function useLeaveWhenCartIsEmpty(): void {
  const navigation = useNavigation();
  const isPlanChanging = useAtomValue(vipCartUpdatingReadAtom);
  useFocusEffect(
    useCallback(() => {
      // A membership plan is removed from the cart before the new one is added, so the cart may be empty for a moment.
      if (isPlanChanging) return undefined;
      const leave = () => {
        const cart = store.get(cartReadAtom);
        if (cart && isCartEmptied(cart)) openRoute(navigation, 'Cart');
      };
      leave();
      return store.sub(cartReadAtom, () => {
        if (!areLinksBlocked()) leave();
      });
    }, [isPlanChanging, navigation]),
  );
}
