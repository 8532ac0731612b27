import { mutationOptions, useMutation } from '@tanstack/react-query';

import { fetchActiveSubscriptions } from '@/state/subscription';

export const activeSubscriptionsMutation = mutationOptions({ mutationFn: () => fetchActiveSubscriptions() });
export const useActiveSubscriptionsMutation = () => useMutation(activeSubscriptionsMutation);
