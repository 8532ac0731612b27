import { mutationOptions, useMutation } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { AppStrings } from '@/core/app-strings';
import type { Id } from '@/core/records/server-values';
import { toStringSafe } from '@/core/texts';
import { showErrorToast, showInfoToast } from '@/design-system/toasts';

export const notifyMeApi = ({ product }: { product: Id }) =>
  Api.post<{ message?: string }>({ baseURL: apiEndpoints.getOutOfStockSubscription(), postData: { product } });

/** Subscribes the customer to a notification for when a sold-out product is available again. */
const notifyMeMutation = mutationOptions({
  mutationFn: notifyMeApi,
  onSuccess: ({ message }) => showInfoToast({ message: toStringSafe(message) || AppStrings.product.WILL_NOTIFY_WHEN_AVAILABLE }),
  onError: (error) => showErrorToast({ error }),
});
export const useNotifyMeMutation = () => useMutation(notifyMeMutation);
