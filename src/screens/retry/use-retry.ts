import { CommonActions, useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { Analytics } from '@/analytics/analytics';
import { usePayments } from '@/components/payments/use-payments';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { GlobalError, hasNoResponse } from '@/core/errors';
import { to } from '@/core/result';
import type { TabParams } from '@/core/routes';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { useOneAtATime } from '@/design-system/use-one-at-a-time';
import { clearCartState, getCartMutation } from '@/features/cart/cart-api';
import { isCancelledUrl } from '@/features/checkout/order-urls';
import { showTimesIfChanged } from '@/features/checkout/changed-delivery-times';
import { refreshActiveOrders } from '@/features/orders/active-orders-mutation';
import { refetchAfterRefund } from '@/features/orders/refetch-after-refund';
import { getOrderOfPayment } from '@/features/payments/order-of-payment';
import { getReviewCartApi, retryPaymentMutation, type RetryMethod } from '@/features/payments/payment-status';
import { ORDER_HAS_CHANGED } from '@/features/payments/send-order';
import type { UnpaidOrder } from '@/features/payments/unpaid-order';
import { clearGiftChoice, resetGiftChoice } from '@/state/gift-choice';
import { globalErrorWriteAtom } from '@/state/global-error';
import { withPaymentLock, withBackButtonDisabled } from '@/state/payment-lock';
import { runMutation } from '@/state/query-client';
import { saveUnconfirmedOrder, stopAwaitingResponse } from '@/state/unconfirmed-order';

const { ORDER_CANCELLED } = AppStrings.orderRetry;
const OTHER_ORDER = 'This is another unpaid order. Please check it before you continue.';

interface Options {
  sid: string;
  order: UnpaidOrder;
  recheck: () => Promise<UnpaidOrder>;
  recheckQuietly: () => Promise<UnpaidOrder>;
  resetPolls: () => void;
}

/** `sid` and order number of the payment, if its status had not loaded when the customer last went back from the retry screen. */
let leftWithoutStatus = '';

/**
 * Returns whether the retry screen, which the customer has just left, should reopen when the server returns an empty cart.
 * Returns false if the payment status didn't load on two visits in a row. Otherwise, a customer whose payment status never loads
 * could not open an empty cart.
 */
function mustReopen(payment: string, isStatusKnown: boolean): boolean {
  const isSecondTime = !isStatusKnown && payment === leftWithoutStatus;
  leftWithoutStatus = isStatusKnown ? '' : payment;
  return !isSecondTime;
}

const getTimes = ({ status }: UnpaidOrder): string[] => status?.shipments.map(({ slot }) => slot) ?? [];

/** Returns the pending amount for a comparison. An amount like "1,199.00" is not a valid number, so it is compared as text. */
function getAmount({ status }: UnpaidOrder): number | string {
  const sent = status?.amountPending ?? '';
  return Number.isNaN(Number(sent)) ? sent : Number(sent);
}

/**
 * Returns the actions for an unpaid order. All except `leaveCancelled` first check that the order is still unpaid, and
 * only one of them runs at a time.
 */
export function useRetry({ sid, order, recheck, recheckQuietly, resetPolls }: Options) {
  const navigation = useNavigation();
  const { proceedToPay } = usePayments();
  const [cancelled, setCancelled] = useState('');

  /**
   * Opens a tab and clears the navigation history, so that the customer can't go back to the screens of this
   * order. Refetches the cart first, because it may contain the items of this order again.
   */
  async function resetToTab(tab: keyof TabParams): Promise<void> {
    await to(runWithLoader(() => runMutation(getCartMutation)));
    navigation.dispatch(CommonActions.reset({ index: 0, routes: [{ name: 'HomeTab', params: { screen: tab } }] }));
  }

  /**
   * Opens the home screen after an unconfirmed payment. If the payment has arrived, that screen shows the order, so that the
   * customer doesn't order again. Unpaid orders aren't shown there, so the app usually reopens the retry screen after the next
   * response with an empty cart.
   */
  async function goHome(): Promise<void> {
    refreshActiveOrders();
    await resetToTab('Home');
    // Pass the order number too, because a new order can keep the `sid` of the order that it replaces.
    if (!mustReopen(`${sid} ${getOrderOfPayment(sid)}`, Boolean(order.status))) return;
    saveUnconfirmedOrder({ isOnline: true, sid });
    stopAwaitingResponse();
  }

  /**
   * Fetches the payment status again, and runs `action` only if the order is still unpaid. `action` receives the new
   * status, because the delivery day may have changed from "Tomorrow" to "Today". If the status can't be loaded, the
   * screen shows a message about that. `ifUnknown` runs only if this message was already visible before the tap.
   */
  const runIfUnpaid = useOneAtATime((action: (latest: UnpaidOrder) => Promise<void>, ifUnknown?: () => Promise<void>) =>
    withBackButtonDisabled(async () => {
      const latest = await recheck();
      if (latest.isUnknown) await (order.isUnknown ? ifUnknown?.() : undefined);
      else if (latest.view === 'main' || latest.view === 'gaveUp') await action(latest);
    }),
  );

  async function send(paymentMethod: RetryMethod, sidToSettle: string): Promise<void> {
    const [error, started] = await to(
      runWithLoader(async () => {
        const response = await runMutation(retryPaymentMutation, { paymentMethod, sid: sidToSettle });
        resetPolls();
        const amountToPay = order.status?.amountPending;
        Analytics.trackRetryPayment({ paymentMethod, amountToPay, paymentGateway: response.pg ?? '' });
        if (isCancelledUrl(response.url)) return setCancelled(ORDER_CANCELLED);
        // Don't await the payment here: it has its own loader, which replaces this one.
        return { payment: proceedToPay(response) };
      }),
    );
    if (error) {
      showErrorToast({ error });
      await recheckQuietly();
    } else await started?.payment;
  }

  /** Returns whether the server reports another order than the screen shows. Another device may have started it, and may be paying it. */
  const isOtherOrder = ({ status }: UnpaidOrder): boolean => Boolean(order.status && status && status.orderId !== order.status.orderId);

  /**
   * Pays or cancels only the order that the screen shows. If `latest` is about the same order, pays only if the amount and the
   * delivery time have not changed.
   */
  async function payOrCancelShownOrder(paymentMethod: RetryMethod, latest: UnpaidOrder): Promise<void> {
    const isOther = isOtherOrder(latest);
    // Without a `sid`, the server pays or cancels the unpaid order that it reports.
    const sidToSettle = order.status?.isOther ? '' : sid;
    if (isOther && !sidToSettle) return showErrorToast({ message: OTHER_ORDER });
    // Another device may have changed the amount, while the order number stayed the same.
    // If no payment status had loaded before, the screen has shown no amount to compare.
    if (order.status && !isOther && paymentMethod !== 'cancel' && getAmount(order) !== getAmount(latest))
      return showErrorToast({ message: ORDER_HAS_CHANGED });
    if (isOther || paymentMethod === 'cancel' || !showTimesIfChanged(getTimes(order), getTimes(latest))) {
      await withPaymentLock(() => send(paymentMethod, sidToSettle));
    }
  }

  /**
   * Puts the items of the unpaid order back into the cart, so that the next order replaces the unpaid one. The request contains no order
   * number: the server uses the order whose payment status it returns.
   */
  async function editCart(latest: UnpaidOrder): Promise<void> {
    if (isOtherOrder(latest)) return showErrorToast({ message: OTHER_ORDER });
    const [error] = await to(runWithLoader(getReviewCartApi));
    if (!error) {
      resetGiftChoice();
      // The cached cart lacks the items of this order. Clear it, or the customer might add them again if the refetch fails.
      clearCartState();
      return resetToTab('Cart');
    }
    store.set(globalErrorWriteAtom, error instanceof GlobalError ? error : new GlobalError({ message: error.message }));
    // The order was still unpaid just before this request. If the server rejects the request, the order was probably paid on
    // another device since then, so fetch its status. If there was no response, the next tap fetches the status.
    if (!hasNoResponse(error)) await recheckQuietly();
  }

  return {
    /** Message for a cancelled order, otherwise an empty string. */
    cancelled: cancelled || (order.view === 'cancelled' ? order.status?.cancelledMessage || ORDER_CANCELLED : ''),
    retryPayment: (method: RetryMethod) => runIfUnpaid((latest) => payOrCancelShownOrder(method, latest)),
    editCart: () => runIfUnpaid(editCart, goHome),
    /** Leaves the screen only if the payment status still can't be loaded. Otherwise, the screen shows the new status. */
    leaveIfStatusUnknown: () => runIfUnpaid(async () => undefined, goHome),
    leaveCancelled(): Promise<void> {
      clearGiftChoice();
      void refetchAfterRefund();
      return resetToTab('Home');
    },
  };
}
