import { useEffect, useRef } from 'react';

import { getSubscriptionCartCleanupDone, setSubscriptionCartCleanupDone } from '@/core/storage';
import { to } from '@/core/result';
import { deleteFromCart } from '@/features/cart/cart-api';
import { useGetVirtualCartItems } from '@/state/cart';
import { useOldSubscriptionPlanProductIds } from '@/state/vip-config';

/** Once per installation, removes a discontinued membership plan from the cart. */
export function SubscriptionCartCleanup() {
  const lines = useGetVirtualCartItems();
  const formerPlans = useOldSubscriptionPlanProductIds();
  const hasRun = useRef(false);
  useEffect(() => {
    if (hasRun.current || !lines?.length || !formerPlans.length || getSubscriptionCartCleanupDone()) return;
    hasRun.current = true;
    const line = lines.find(({ entity_id }) => formerPlans.includes(String(entity_id)));
    const removal = line ? deleteFromCart({ entityId: line.entity_id, cartItemId: line.cart_item_id }) : Promise.resolve();
    void to(removal).then(([error]) => {
      if (!error) setSubscriptionCartCleanupDone();
    });
  }, [lines, formerPlans]);
  return null;
}
