import { createValueHook, readWriteAtoms, store } from '@/core/atoms';
import type { AppInitData } from '@/core/records/app-init';

export type OrderToRate = NonNullable<AppInitData['rate_order']>;

/** The order that the customer is asked to rate, in a sheet above all screens. */
const [, orderToRateReadAtom, orderToRateWriteAtom] = readWriteAtoms<OrderToRate | null>(null);
export const useOrderToRate = createValueHook(orderToRateReadAtom);
export const requestOrderRating = (order: OrderToRate | null): void => store.set(orderToRateWriteAtom, order);
