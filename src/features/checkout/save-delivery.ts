import { mutationOptions, useMutation } from '@tanstack/react-query';
import { sortBy } from 'es-toolkit/array/sortBy';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { attributesOf, fieldsOf, elementsOf } from '@/core/records/response-fields';
import { asAnyRecord, asAnything, asRecord } from '@/core/records/readers';
import { toStringSafe } from '@/core/texts';
import { isMultiShipment, type Shipments } from '@/state/shipments';

interface ShippingRate {
  shipping_method: string;
  price: number;
}

const CUSTOM_PRICE = 'customshipprice_customshipprice';
const HUB_PICKUP = 'hub_pickup_hub_pickup';

const saveDeliveryOptionsApi = (shipments: Shipments) =>
  Api.post({
    baseURL: apiEndpoints.getCheckoutUrl(),
    endpoint: '/saveDeliveryOptions',
    postData: {
      options: JSON.stringify(
        Object.fromEntries(Object.entries(shipments).map(([key, shipment]) => [key, { ...shipment, slot: shipment.slot?.value ?? '' }])),
      ),
    },
    read: asAnyRecord,
  });

/** Returns the available shipping methods, the cheapest first. Methods without a valid price come last. */
export function ShippingMethodRatesModel(method: unknown): ShippingRate[] {
  const rates = elementsOf(method, 'rates').flatMap(({ rates: given }): ShippingRate[] => {
    const { rate } = fieldsOf(given);
    const { code, price } = attributesOf(rate);
    const hubs = Object.keys(fieldsOf(rate).hub_list ?? {}).length;
    if (!code || code === CUSTOM_PRICE || (code === HUB_PICKUP && !hubs)) return [];
    return [{ shipping_method: toStringSafe(code), price: Number.parseFloat(String(price)) }];
  });
  return sortBy(rates, [({ price }) => (Number.isNaN(price) ? Infinity : price)]);
}

async function saveCheapestShipping(shipments: Shipments): Promise<void> {
  const baseURL = apiEndpoints.getCheckoutUrl();
  const response = await Api.get({ baseURL, endpoint: '/shippingMethods', read: asRecord({ method: asAnything }) });
  const [cheapest] = ShippingMethodRatesModel(response.method);
  if (!cheapest) return;
  const postData = { shipping_method: cheapest.shipping_method, multi_ship: isMultiShipment(shipments) };
  await Api.post({ baseURL, endpoint: '/saveShippingMethod', postData, read: asAnyRecord });
}

/** Sends the shipments with their slots, and selects the cheapest shipping method. */
export const saveDeliveryOptionsMutation = mutationOptions({
  async mutationFn({ shipment }: { shipment: Shipments }) {
    await saveDeliveryOptionsApi(shipment);
    await saveCheapestShipping(shipment);
  },
});
export const useSaveDeliveryOptionsMutation = () => useMutation(saveDeliveryOptionsMutation);
