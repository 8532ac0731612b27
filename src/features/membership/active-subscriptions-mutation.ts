import { mutationOptions, useMutation } from '@tanstack/react-query';

import { askForActiveSubscriptions } from '@/state/subscription';

export const activeSubscriptionsMutation = mutationOptions({ mutationFn: () => askForActiveSubscriptions() });
export const useActiveSubscriptionsMutation = () => useMutation(activeSubscriptionsMutation);
