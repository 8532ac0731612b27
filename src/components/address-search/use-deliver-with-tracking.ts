import { Analytics } from '@/analytics/analytics';
import { useSelectedAddress } from '@/state/addresses';

import { useDeliverTo, type Destination } from './use-deliver-to';

/** Like useDeliverTo(), but also logs "navigate to home" and, if the address has changed, "change address". */
export function useDeliverWithTracking(): (destination: Required<Destination>) => Promise<void> {
  const deliverTo = useDeliverTo();
  const oldAddress = useSelectedAddress();
  return async (destination) => {
    await deliverTo(destination);
    Analytics.onboarding.checkpoint.trackNavigateToHome({ address: destination.address, oldAddress });
  };
}
