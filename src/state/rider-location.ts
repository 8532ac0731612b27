import { createSetterHook, createValueHook, readWriteAtoms } from '@/core/atoms';
import type { Flag } from '@/core/records/server-values';

export interface Coordinates {
  latitude: number;
  longitude: number;
}
interface TitleAndDescription {
  title?: string;
  description?: string;
}

/** Live information about an order that is being delivered. */
export interface RiderInfo {
  location?: Coordinates & { bearing?: number };
  /** Empty until the rider has picked up the order. Then "pickedup", "arrived" (at the address) and "delivered". */
  deliveryStatus?: string;
  deliveryInfo?: { title?: string; statusColor?: string };
  /** The position of the store. */
  hubCoords?: Coordinates;
  /** The points of the rider's route as a JSON array. */
  route?: string;
  eta?: TitleAndDescription & { etaInMinutes?: number };
  isOnTimeDelivery?: Flag;
  isRiderArrivedEarly?: Flag;
  /** On if the Track screen shows the phone number of customer care. */
  isDropped?: Flag;
  shortMessage?: string;
  message?: string;
  shippingAddress?: string;
  /** Messages that are shown in turn above the map. */
  notify?: { icon?: string; message?: string }[];
  notifyAutoScrollTimeout?: number;
  notifyCard?: TitleAndDescription;
  rider?: TitleAndDescription & { image?: string; phone?: string };
  customerSupport?: { label?: string; image?: string };
}
export interface RiderResponse {
  /** Missing while there is no information. */
  data?: RiderInfo;
}

type Responses = Record<string, RiderResponse>;

/** The latest response for each order number. */
export const [__riderLocationAtom, riderLocationReadAtom, riderLocationWriteAtom] = readWriteAtoms<
  Responses | undefined,
  { data?: Responses; merge?: boolean }
>(undefined, ({ data, merge }, get, set, baseAtom) => set(baseAtom, data && merge ? { ...get(baseAtom), ...data } : data));
export const useGetRiderLocationAtom = createValueHook(riderLocationReadAtom);
export const useSetRiderLocationAtom = createSetterHook(riderLocationWriteAtom);

export const useRiderInfo = (orderNumber: string): RiderInfo | undefined => useGetRiderLocationAtom()?.[orderNumber]?.data;
