import { mutationOptions, useMutation } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { appData } from '@/core/app-data';
import { fetchLatestInto, store } from '@/core/atoms';
import { asAnyRecord } from '@/core/records/readers';
import { getCartMutation } from '@/features/cart/cart-api';
import { rejectIfCustomerChanged } from '@/state/customer';
import {
  DeliverySlotsConfigModel,
  deliveryNoticeWriteAtom,
  deliverySlotConfigReadAtom,
  deliverySlotConfigWriteAtom,
  getCurrentDay,
  klvdCheckoutErrorWriteAtom,
  markSlotsLoaded,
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

async function fetchSlots(): Promise<{ day: string; config: DeliverySlotsConfig }> {
  const day = getCurrentDay();
  return { day, config: DeliverySlotsConfigModel(await rejectIfCustomerChanged(getDeliverySlotsApi())) };
}

/** Fetches the delivery slots for the delivery address that was last saved on the server. */
export const getDeliverySlotsMutation = mutationOptions({
  async mutationFn(): Promise<DeliverySlotsConfig> {
    const { config } = await fetchLatestInto(deliverySlotConfigReadAtom, fetchSlots, (response) => {
      store.set(deliverySlotConfigWriteAtom, response.config);
      markSlotsLoaded(response.day);
      store.set(deliveryNoticeWriteAtom, response.config.notice.trim() || null);
      store.set(klvdCheckoutErrorWriteAtom, response.config.errors.klvdError || null);
    });
    if (config.errors.klvdError) await runMutation(getCartMutation);
    return config;
  },
});
export const useGetDeliverySlotsMutation = () => useMutation(getDeliverySlotsMutation);
