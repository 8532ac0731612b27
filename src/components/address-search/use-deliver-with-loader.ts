import { to } from '@/core/result';
import { runWithLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';

import { useDeliverTo, type Destination } from './use-deliver-to';

/** Like useDeliverTo(), but shows a loader that blocks taps, and an error toast instead of rejecting. */
export function useDeliverWithLoader(): (destination: Destination) => Promise<void> {
  const deliverTo = useDeliverTo();
  return async (destination) => {
    const [error] = await to(runWithLoader(() => deliverTo(destination)));
    if (error) showErrorToast({ error });
  };
}
