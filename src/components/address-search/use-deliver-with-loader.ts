import { to } from '@/core/result';
import { useLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';

import { useDeliverTo, type Destination } from './use-deliver-to';

/** Delivers to an address or a mere locality, while a loader keeps other presses away. */
export function useDeliverWithLoader(): (destination: Destination) => Promise<void> {
  const deliverTo = useDeliverTo();
  const { showLoader, hideLoader } = useLoader();
  return async (destination) => {
    showLoader();
    const [error] = await to(deliverTo(destination));
    hideLoader();
    if (error) showErrorToast({ error });
  };
}
