import { atom } from 'jotai';

import { cellFamily, reading, store } from '@/core/cells';
import { StorageKeys } from '@/core/constants';
import { asBoolean, asRecord, asText } from '@/core/records/readers';
import { getObjectFromStorage, saveObjectToStorage } from '@/core/storage';

import { cartReadAtom } from './cart';
import { customerInfoReadAtom, getCustomerId } from './customer';

/** What the shop tells of a coupon as it is applied, and at no other time. */
interface CouponMark {
  code: string;
  /** Its discount is for card payments alone. Left out while nobody knows. */
  isForCards?: boolean;
}
const NO_COUPON: CouponMark = { code: '', isForCards: false };

const { COUPON_MARK } = StorageKeys;
const asMark = asRecord<CouponMark & { customerId: string }>({ code: asText, isForCards: asBoolean, customerId: asText }, ['code', 'customerId']);

const [, markReadAtom, markWriteAtom] = cellFamily<CouponMark & { customerId: string }, CouponMark>(
  asMark(getObjectFromStorage(COUPON_MARK)) ?? { ...NO_COUPON, customerId: '' },
  (given, get, set, cell) => {
    const mark = { ...given, customerId: getCustomerId(get(customerInfoReadAtom)) };
    set(cell, mark);
    saveObjectToStorage(COUPON_MARK, mark);
  },
);
export const couponMarkWriteAtom = markWriteAtom;

/** Of the order that was placed, whatever the cart holds by now. */
export const orderCouponAtom = atom((get): CouponMark => {
  const mark = get(markReadAtom);
  return mark.customerId === getCustomerId(get(customerInfoReadAtom)) ? mark : NO_COUPON;
});
export const useOrderCoupon = reading(orderCouponAtom);

/** Of the cart. Another phone may have taken its coupon off, or applied one that nobody here knows. */
const cartCouponAtom = atom((get): CouponMark => {
  const code = get(cartReadAtom)?.coupon;
  const mark = get(orderCouponAtom);
  if (code === undefined || code === mark.code) return mark;
  return code ? { code } : NO_COUPON;
});
export const useCartCoupon = reading(cartCouponAtom);

/** The cart becomes an order, which keeps its coupon. */
export const keepCouponMark = (): void => store.set(markWriteAtom, store.get(cartCouponAtom));
export const forgetCouponMark = (): void => store.set(markWriteAtom, NO_COUPON);
