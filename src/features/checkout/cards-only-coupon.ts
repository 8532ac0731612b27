import { createValueHook, readWriteAtoms } from '@/core/atoms';
import { PaymentCodes, StorageKeys } from '@/core/constants';
import { asText } from '@/core/records/readers';
import { getObjectFromStorage, saveObjectToStorage } from '@/core/storage';
import { useAppliedCouponCode } from '@/state/cart';

import type { PaymentMethod } from './payment-methods';

const { CARDS_ONLY_COUPON } = StorageKeys;

/**
 * The code of the last applied coupon if it is only valid for card payments, otherwise null. Stored, because only the
 * response to applying the coupon contains this information.
 */
const [, readAtom, writeAtom] = readWriteAtoms<string | null>(
  asText(getObjectFromStorage(CARDS_ONLY_COUPON)) ?? null,
  (code, _get, set, baseAtom) => {
    set(baseAtom, code);
    saveObjectToStorage(CARDS_ONLY_COUPON, code);
  },
);
const useCardsOnlyCoupon = createValueHook(readAtom);
export const cardsOnlyCouponWriteAtom = writeAtom;

/** Returns the payment methods that are allowed with the coupon in the cart. */
export function useMethodsForCart(methods: PaymentMethod[] = []): PaymentMethod[] {
  // The coupon code in the cart and the stored code may differ in upper and lower case.
  const isForCards = useCardsOnlyCoupon()?.toUpperCase() === useAppliedCouponCode().toUpperCase();
  return isForCards ? methods.filter(({ code }) => code !== PaymentCodes.CASH_ON_DELIVERY) : methods;
}
