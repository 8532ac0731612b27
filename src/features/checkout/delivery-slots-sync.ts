import { mutationOptions, useMutation } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { appData } from '@/core/app-data';
import { store } from '@/core/cells';
import { asAnyRecord } from '@/core/records/readers';
import { cartSync } from '@/features/cart/cart-api';
import { whileSameShopper } from '@/state/customer';
import {
  DeliverySlotsConfigModel,
  deliveryNoticeWriteAtom,
  deliverySlotConfigWriteAtom,
  getPresentDay,
  klvdCheckoutErrorWriteAtom,
  markSlotsRead,
  type DeliverySlotsConfig,
} from '@/state/delivery-slots';
import { runMutation } from '@/state/query-client';

export const getDeliverySlotsApi = () =>
  Api.get({
    baseURL: apiEndpoints.getCheckoutUrl(),
    endpoint: '/getDeliverySlots',
    params: appData.getIsDynamicETAExpEnabled() ? { use_dynamic_eta: 1 } : {},
    read: asAnyRecord,
  });

let newestCall = 0;

/** Asks when the cart can come to the address that the server has. The answer to the later of two calls stands. */
export const deliverySlotsSync = mutationOptions({
  async mutationFn(): Promise<DeliverySlotsConfig> {
    const call = (newestCall += 1);
    const day = getPresentDay();
    const config = DeliverySlotsConfigModel(await whileSameShopper(getDeliverySlotsApi()));
    if (call !== newestCall) return config;
    store.set(deliverySlotConfigWriteAtom, config);
    markSlotsRead(day);
    store.set(deliveryNoticeWriteAtom, config.notice.trim() || null);
    store.set(klvdCheckoutErrorWriteAtom, config.errors.klvdError || null);
    if (config.errors.klvdError) await runMutation(cartSync, undefined);
    return config;
  },
});
export const useGetDeliverySlotsMutation = () => useMutation(deliverySlotsSync);
