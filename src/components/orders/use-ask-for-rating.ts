import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';

import { FirebaseAnalytics } from '@/analytics/firebase';
import { getShownRatingOrderId } from '@/core/storage';
import { useRateOrderInfo } from '@/state/app-init';
import { requestOrderRating } from '@/state/order-to-rate';

/**
 * Opens the rating sheet if the screen is focused when it mounts and there is an order to rate. After the customer has closed the
 * sheet, the next order waits until the screen mounts again, so that the sheet doesn't interrupt the customer twice.
 */
export function useAskForRating(): void {
  const order = useRateOrderInfo();
  const orderId = order?.order_id;
  const canShow = useIsFocused() && orderId !== undefined && getShownRatingOrderId() !== orderId;
  const [couldShowOnMount] = useState(canShow);
  const [initialShownId] = useState(getShownRatingOrderId);
  const type = order?.product_id ? 'Product Rating' : 'Order Rating';
  useEffect(() => {
    if (canShow) FirebaseAnalytics.trackEvent('view_order_rating', { type });
  }, [canShow, type]);

  const offered = canShow && couldShowOnMount && getShownRatingOrderId() === initialShownId ? order : undefined;
  useEffect(() => {
    requestOrderRating(offered ?? null);
    return () => requestOrderRating(null);
  }, [offered]);
}
