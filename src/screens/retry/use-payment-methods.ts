import { useGePaymentMethodsQuery } from '@/features/checkout/payment-methods';
import { useIsGift } from '@/state/gift-choice';

/** Loads the payment methods. Gift orders have their own list, so that the recipient is not asked for money. */
export function usePaymentMethods() {
  const isGift = useIsGift();
  const { data = [], isError, isFetching, refetch } = useGePaymentMethodsQuery({ isGiftOrder: isGift });
  const hasFailed = isError && !isFetching;
  return { methods: data, isLoading: !data.length && !hasFailed, hasFailed, retry: refetch };
}
