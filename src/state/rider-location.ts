import { createSetterHook, createValueHook, readWriteAtoms } from '@/core/atoms';
import type { Switch } from '@/core/records/server-values';

export interface Coordinates {
  latitude: number;
  longitude: number;
}
interface Words {
  title?: string;
  description?: string;
}

/** What is known of an order on its way. Whatever is missing isn't shown. */
export interface RiderInfo {
  location?: Coordinates & { bearing?: number };
  /** Empty until the rider has the order; then "arrived" at the door, and "delivered" in the end. */
  deliveryStatus?: string;
  deliveryInfo?: { title?: string; statusColor?: string };
  hubCoords?: Coordinates;
  /** A JSON list of points. */
  route?: string;
  eta?: Words & { etaInMinutes?: number };
  isOnTimeDelivery?: Switch;
  isRiderArrivedEarly?: Switch;
  isDropped?: Switch;
  shortMessage?: string;
  message?: string;
  shippingAddress?: string;
  notify?: { icon?: string; message?: string }[];
  notifyAutoScrollTimeout?: number;
  notifyCard?: Words;
  rider?: Words & { image?: string; phone?: string };
  customerSupport?: { label?: string; image?: string };
}
export interface RiderAnswer {
  /** Left out while there is nothing to say. */
  data?: RiderInfo;
}

type Answers = Record<string, RiderAnswer>;

/** The last answer about each order, by its number. */
export const [__riderLocationAtom, riderLocationReadAtom, riderLocationWriteAtom] = readWriteAtoms<
  Answers | undefined,
  { data?: Answers; merge?: boolean }
>(undefined, ({ data, merge }, get, set, baseAtom) => set(baseAtom, data && merge ? { ...get(baseAtom), ...data } : data));
export const useGetRiderLocationAtom = createValueHook(riderLocationReadAtom);
export const useSetRiderLocationAtom = createSetterHook(riderLocationWriteAtom);

export const useRiderInfo = (orderNumber: string): RiderInfo | undefined => useGetRiderLocationAtom()?.[orderNumber]?.data;
