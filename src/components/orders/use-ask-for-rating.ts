import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';

import { FirebaseAnalytics } from '@/analytics/firebase';
import { getShownRatingOrderId } from '@/core/storage';
import { useRateOrderInfo } from '@/state/app-init';
import { requestOrderRating } from '@/state/order-to-rate';

/** Asks the customer once to rate the last order. The question can only appear when the screen opens, not in the middle of shopping. */
export function useAskForRating(): void {
  const order = useRateOrderInfo();
  const orderId = order?.order_id;
  const isShowable = useIsFocused() && orderId !== undefined && getShownRatingOrderId() !== orderId;
  const [wasShowable] = useState(isShowable);
  const [initialShownId] = useState(getShownRatingOrderId);
  const type = order?.product_id ? 'Product Rating' : 'Order Rating';
  useEffect(() => {
    if (isShowable) FirebaseAnalytics.trackEvent('view_order_rating', { type });
  }, [isShowable, type]);

  const offered = isShowable && wasShowable && getShownRatingOrderId() === initialShownId ? order : undefined;
  useEffect(() => {
    requestOrderRating(offered ?? null);
    return () => requestOrderRating(null);
  }, [offered]);
}
