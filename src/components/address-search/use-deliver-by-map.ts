import { Analytics } from '@/analytics/analytics';
import { useSelectedAddress } from '@/state/addresses';

import { useDeliverTo, type Destination } from './use-deliver-to';

/** Delivers to an address that was found on the roads of the map and its search, which tell of each arrival. */
export function useDeliverByMap(): (destination: Required<Destination>) => Promise<void> {
  const deliverTo = useDeliverTo();
  const oldAddress = useSelectedAddress();
  return async (destination) => {
    await deliverTo(destination);
    Analytics.onboarding.checkpoint.trackNavigateToHome({ address: destination.address, oldAddress });
  };
}
