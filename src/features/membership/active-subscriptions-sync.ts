import { mutationOptions, useMutation } from '@tanstack/react-query';

import { whileSameShopper } from '@/state/customer';
import { queryClient } from '@/state/query-client';
import { getActiveSubscriptions, getActiveSubscriptionsQueryKey } from '@/state/subscription';

export const activeSubscriptionsSync = mutationOptions({
  async mutationFn() {
    const answer = await whileSameShopper(getActiveSubscriptions({}));
    queryClient.setQueryData(getActiveSubscriptionsQueryKey({}), answer);
    return answer;
  },
});
export const useActiveSubscriptionsMutation = () => useMutation(activeSubscriptionsSync);
