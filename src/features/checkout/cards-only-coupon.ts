import { createValueHook, readWriteAtoms } from '@/core/atoms';
import { PaymentCodes, StorageKeys } from '@/core/constants';
import { asText } from '@/core/records/readers';
import { getObjectFromStorage, saveObjectToStorage } from '@/core/storage';
import { useAppliedCouponCode } from '@/state/cart';

import type { PaymentMethod } from './payment-methods';

const { CARDS_ONLY_COUPON } = StorageKeys;

/** The coupon whose discount is for card payments. The shop tells so as it is applied, and at no other time. */
const [, readAtom, writeAtom] = readWriteAtoms<string | null>(
  asText(getObjectFromStorage(CARDS_ONLY_COUPON)) ?? null,
  (code, _get, set, baseAtom) => {
    set(baseAtom, code);
    saveObjectToStorage(CARDS_ONLY_COUPON, code);
  },
);
const useCardsOnlyCoupon = createValueHook(readAtom);
export const cardsOnlyCouponWriteAtom = writeAtom;

/** The ways to pay that the coupon of the cart allows. */
export function useMethodsForCart(methods: PaymentMethod[] = []): PaymentMethod[] {
  // The cart may spell it in other letters.
  const isForCards = useCardsOnlyCoupon()?.toUpperCase() === useAppliedCouponCode().toUpperCase();
  return isForCards ? methods.filter(({ code }) => code !== PaymentCodes.CASH_ON_DELIVERY) : methods;
}
