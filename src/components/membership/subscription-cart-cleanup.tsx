import { useEffect, useRef } from 'react';

import { getSubscriptionCartCleanupDone, setSubscriptionCartCleanupDone } from '@/core/storage';
import { to } from '@/core/result';
import { deleteFromCart } from '@/features/cart/cart-api';
import { useGetVirtualCartItems } from '@/state/cart';
import { useOldSubscriptionPlanProductIds } from '@/state/vip-config';

/** Removes the membership plan from the cart if it is discontinued. After one successful check, the app never checks again. */
export function SubscriptionCartCleanup() {
  const plans = useGetVirtualCartItems();
  const discontinuedIds = useOldSubscriptionPlanProductIds();
  const hasRun = useRef(false);
  useEffect(() => {
    if (hasRun.current || !plans?.length || !discontinuedIds.length || getSubscriptionCartCleanupDone()) return;
    hasRun.current = true;
    const plan = plans.find(({ entity_id }) => discontinuedIds.includes(String(entity_id)));
    const removal = plan ? deleteFromCart({ entityId: plan.entity_id, cartItemId: plan.cart_item_id }) : Promise.resolve();
    void to(removal).then(([error]) => {
      if (!error) setSubscriptionCartCleanupDone();
    });
  }, [plans, discontinuedIds]);
  return null;
}
