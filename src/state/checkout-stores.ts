import { createSetterHook, createValueHook, readWriteAtoms } from '@/core/atoms';
import { asJson } from '@/core/records/readers';
import { isRecord } from '@/core/records/server-values';
import { StoreKeys, type StoreKey } from '@/core/records/slot';

/** When a store delivers to the address of the checkout. */
interface CheckoutStore {
  date?: string;
  time?: string;
}
export type CheckoutStoreConfig = Record<StoreKey, CheckoutStore | null>;

/** The server's data for each store. Each value is a JSON string with the fields of `CheckoutStore`. */
interface ConfigTexts {
  express?: unknown;
  miniFactory?: unknown;
  klvd?: unknown;
}

function parse(text: unknown): CheckoutStore | null {
  const store = asJson(text);
  return isRecord(store) ? store : null;
}

/** The next delivery of each express store and of KLV Daily to the checkout address. Null until an address was saved. */
export const [__checkoutStoreConfigAtom, checkoutStoreConfigReadAtom, checkoutStoreConfigWriteAtom] = readWriteAtoms<
  CheckoutStoreConfig | null,
  ConfigTexts | null
>(null, (texts, _get, set, baseAtom) =>
  set(
    baseAtom,
    texts && {
      [StoreKeys.EXPRESS_STORE]: parse(texts.express),
      [StoreKeys.MINI_FACTORY]: parse(texts.miniFactory),
      [StoreKeys.KLVD_STORE]: parse(texts.klvd),
      [StoreKeys.STANDARD_STORE]: null,
    },
  ),
);
export const useGetCheckoutStoreConfigAtom = createValueHook(checkoutStoreConfigReadAtom);
export const useCheckoutStoreConfig = useGetCheckoutStoreConfigAtom;
export const useSetCheckoutStoreConfigAtom = createSetterHook(checkoutStoreConfigWriteAtom);

/** True if the server wants customers to set a missing map pin of the delivery address. */
export const [__isCaptureLocationForceAtom, isCaptureLocationForceReadAtom, isCaptureLocationForceWriteAtom] = readWriteAtoms(false);
export const useGetCaptureLocationForceAtom = createValueHook(isCaptureLocationForceReadAtom);
export const useSetCaptureLocationForceAtom = createSetterHook(isCaptureLocationForceWriteAtom);
