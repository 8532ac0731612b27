import { CommonActions, useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';

import { store } from '@/core/atoms';
import { acceptedOrderWriteAtom, useAcceptedOrder } from '@/state/unconfirmed-order';

/**
 * Opens the next screen for an order that the server accepted although its response was lost: the retry screen for an online
 * payment, otherwise the order list.
 */
export function OpenAcceptedOrder() {
  const navigation = useNavigation();
  const order = useAcceptedOrder();
  useEffect(() => {
    if (!order) return;
    store.set(acceptedOrderWriteAtom, null);
    const state = navigation.getState();
    const isRetryOpen = state?.routes.some(({ name }) => name === 'Retry');
    if (order.isOnline && isRetryOpen) return;
    const nextRoute = order.isOnline ? { name: 'Retry', params: { sid: order.sid ?? '' } } : { name: 'Orders' };
    navigation.dispatch(CommonActions.reset({ index: 1, routes: [{ name: 'HomeTab' }, nextRoute] }));
  }, [order, navigation]);
  return null;
}
