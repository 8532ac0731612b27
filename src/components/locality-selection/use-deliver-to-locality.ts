import { useDeliverTo } from '@/components/address-search/use-deliver-to';
import type { LocationInfo } from '@/core/records/place';
import { to } from '@/core/result';
import { useLoader } from '@/design-system/loader';
import { showErrorToast } from '@/design-system/toasts';

/** Moves a shopper of the home page to a locality without an address. */
export function useDeliverToLocality(): (location: LocationInfo) => Promise<void> {
  const deliverTo = useDeliverTo();
  const { showLoader, hideLoader } = useLoader();
  return async (location) => {
    showLoader();
    const [error] = await to(deliverTo({ location }));
    hideLoader();
    if (error) showErrorToast({ error });
  };
}
