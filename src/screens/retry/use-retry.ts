import { CommonActions, useNavigation } from '@react-navigation/native';
import { useState } from 'react';

import { Analytics } from '@/analytics/analytics';
import { usePayments } from '@/components/payments/use-payments';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { GlobalError, isUnanswered } from '@/core/errors';
import { to } from '@/core/result';
import type { TabParams } from '@/core/routes';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';
import { useOneAtATime } from '@/design-system/use-one-at-a-time';
import { forgetCart, getCartMutation } from '@/features/cart/cart-api';
import { isCancelledUrl } from '@/features/checkout/order-urls';
import { comesAtTimes } from '@/features/checkout/shown-times';
import { refreshActiveOrders } from '@/features/orders/active-orders-mutation';
import { readRefund } from '@/features/orders/read-refund';
import { getOrderOfPayment } from '@/features/payments/order-of-payment';
import { getReviewCartApi, retryPaymentMutation, type RetryMethod } from '@/features/payments/payment-status';
import { ORDER_HAS_CHANGED } from '@/features/payments/send-order';
import type { UnpaidOrder } from '@/features/payments/unpaid-order';
import { forgetGiftChoice, resetGiftChoice } from '@/state/gift-choice';
import { globalErrorWriteAtom } from '@/state/global-error';
import { whilePaying, withoutWayBack } from '@/state/payment-lock';
import { runMutation } from '@/state/query-client';
import { saveUnansweredOrder, stopAwaitingAnswer } from '@/state/unanswered-order';

const { ORDER_CANCELLED } = AppStrings.orderRetry;
const OTHER_ORDER = 'This is another order that awaits its payment. Please look at it before you change it.';

interface Page {
  sid: string;
  order: UnpaidOrder;
  recheck: () => Promise<UnpaidOrder>;
  recheckQuietly: () => Promise<UnpaidOrder>;
  forgetWait: () => void;
}

/** The orders whose page was left without any answer. Where the shop can never tell, the cart could else not be opened any more. */
const leftUnanswered = new Set<string>();

const getTimes = ({ status }: UnpaidOrder): string[] => status?.shipments.map(({ slot }) => slot) ?? [];

/** "1,199.00" is no number: its text tells it from another sum. */
function getAmount({ status }: UnpaidOrder): number | string {
  const sent = status?.amountPending ?? '';
  return Number.isNaN(Number(sent)) ? sent : Number(sent);
}

/** What the shopper can do about an unpaid order. Nothing is done twice, nor before it is known to be unpaid. */
export function useRetry({ sid, order, recheck, recheckQuietly, forgetWait }: Page) {
  const navigation = useNavigation();
  const { proceedToPay } = usePayments();
  const [cancelled, setCancelled] = useState('');

  /** The pages of the old order must not come back. The cart is read first: it may hold what was given up. */
  async function leaveFor(tab: keyof TabParams): Promise<void> {
    await to(runWithLoader(() => runMutation(getCartMutation)));
    navigation.dispatch(CommonActions.reset({ index: 0, routes: [{ name: 'HomeTab', params: { screen: tab } }] }));
  }

  /**
   * A payment that nobody could confirm may have been made: the home page then shows its order, before it is placed again.
   * One that was not leaves the order nowhere in sight: whoever shops on is led back here by the next cart that comes.
   */
  async function goHome(): Promise<void> {
    refreshActiveOrders();
    await leaveFor('Home');
    const name = `${sid} ${getOrderOfPayment(sid)}`;
    if (!order.status && leftUnanswered.has(name)) return;
    leftUnanswered.add(name);
    saveUnansweredOrder({ isOnline: true, sid });
    stopAwaitingAnswer();
  }

  /**
   * The money may have come meanwhile, or "Tomorrow" be today: the shop is asked once more. Who is left without an answer
   * reads so first; `otherwise` is for the next press.
   */
  const whenUnpaid = useOneAtATime((act: (latest: UnpaidOrder) => Promise<void>, otherwise?: () => Promise<void>) =>
    withoutWayBack(async () => {
      const latest = await recheck();
      if (latest.isUnknown) await (order.isUnknown ? otherwise?.() : undefined);
      else if (latest.view === 'main' || latest.view === 'gaveUp') await act(latest);
    }),
  );

  async function send(paymentMethod: RetryMethod, sidToSettle: string): Promise<void> {
    const [error, begun] = await to(
      runWithLoader(async () => {
        const answer = await runMutation(retryPaymentMutation, { paymentMethod, sid: sidToSettle });
        forgetWait();
        const amountToPay = order.status?.amountPending;
        Analytics.trackRetryPayment({ paymentMethod, amountToPay, paymentGateway: answer.pg ?? '' });
        if (isCancelledUrl(answer.url)) return setCancelled(ORDER_CANCELLED);
        // Not awaited here: the loader of the payment takes over from this one.
        return { payment: proceedToPay(answer) };
      }),
    );
    if (error) {
      showErrorToast({ error });
      await recheckQuietly();
    } else await begun?.payment;
  }

  /** The shop tells of one unpaid order: another phone may have begun that since, and be paying it. */
  const isOtherOrder = ({ status }: UnpaidOrder): boolean => Boolean(order.status && status && status.orderId !== order.status.orderId);

  /** Nobody settles another order than the page has shown, nor pays for a delivery at another time. */
  async function settleAsShown(paymentMethod: RetryMethod, latest: UnpaidOrder): Promise<void> {
    const isOther = isOtherOrder(latest);
    // Without the name of a payment, the shop settles the order that it tells of.
    const sidToSettle = order.status?.isOther ? '' : sid;
    if (isOther && !sidToSettle) return showErrorToast({ message: OTHER_ORDER });
    // Another phone may have changed it, and its number have stayed. A page that knew no sum has shown none.
    if (order.status && !isOther && paymentMethod !== 'cancel' && getAmount(order) !== getAmount(latest))
      return showErrorToast({ message: ORDER_HAS_CHANGED });
    if (isOther || paymentMethod === 'cancel' || comesAtTimes(getTimes(order), getTimes(latest))) {
      await whilePaying(() => send(paymentMethod, sidToSettle));
    }
  }

  /** Gives up the order that the shop tells of, as the call names none. */
  async function editCart(latest: UnpaidOrder): Promise<void> {
    if (isOtherOrder(latest)) return showErrorToast({ message: OTHER_ORDER });
    const [error] = await to(runWithLoader(getReviewCartApi));
    if (!error) {
      resetGiftChoice();
      // Its goods are in the cart again. Shown without them, it would have them added once more.
      forgetCart();
      return leaveFor('Cart');
    }
    store.set(globalErrorWriteAtom, error instanceof GlobalError ? error : new GlobalError({ message: error.message }));
    // What the shop refuses was settled elsewhere: paid, or at the door. Without an answer the next press tells.
    if (!isUnanswered(error)) await recheckQuietly();
  }

  return {
    /** The order is given up; the text says so. */
    cancelled: cancelled || (order.view === 'cancelled' ? order.status?.cancelledMessage || ORDER_CANCELLED : ''),
    retryPayment: (method: RetryMethod) => whenUnpaid((latest) => settleAsShown(method, latest)),
    editCart: () => whenUnpaid(editCart, goHome),
    /** Whoever now hears what became of the payment finds the order still there. */
    leaveUnlessAnswered: () => whenUnpaid(async () => undefined, goHome),
    leaveCancelled(): Promise<void> {
      forgetGiftChoice();
      void readRefund();
      return leaveFor('Home');
    },
  };
}
