import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { appData } from '@/core/app-data';
import { AppStrings } from '@/core/app-strings';
import { store } from '@/core/atoms';
import { PaymentCodes } from '@/core/constants';
import { SaveOrderSlotError, hasNoResponse, markNoResponse } from '@/core/errors';
import { to } from '@/core/result';
import { ClarityTracking } from '@/core/session-recording';
import { getCartMutation, saveOrderedItems } from '@/features/cart/cart-api';
import { getSaveOrderProducts, getSlotForShipment, type ShipmentGroups } from '@/features/checkout/shipment-groups';
import { replaceSlots } from '@/state/delivery-slots';
import { saveGiftChoice } from '@/state/gift-choice';
import { runQuietly } from '@/state/query-client';
import { ShipmentKeys, shipmentReadAtom, type ShipmentKey } from '@/state/shipments';
import {
  clearUnconfirmedOrder,
  isCartEmptied,
  isOrderUnconfirmed,
  saveUnconfirmedOrder,
  stopAwaitingResponse,
} from '@/state/unconfirmed-order';

import type { GatewayResponse } from './pay';

const { STANDARD, EXPRESS, MINI_FACTORY, KLVD } = ShipmentKeys;

interface OrderRequest {
  paymentMethod: string;
  groups: ShipmentGroups;
  isGiftOrder: boolean;
}

/** Returns the products and the slot of each delivery. Only the standard delivery has a slot even without products. */
function getDeliveryOptions(groups: ShipmentGroups) {
  const shipments = store.get(shipmentReadAtom);
  const keys: ShipmentKey[] = [STANDARD, EXPRESS, MINI_FACTORY, KLVD];
  const entries = keys.map((key) => {
    const products = getSaveOrderProducts(groups[key]);
    const slot = key === STANDARD || products.length ? getSlotForShipment(shipments, key) : '';
    return [key, { products, slot }];
  });
  const hasOnlyDaily = Boolean(groups[KLVD]) && !groups[STANDARD] && !groups[EXPRESS] && !groups[MINI_FACTORY];
  return {
    options: JSON.stringify(Object.fromEntries(entries)),
    slot: getSlotForShipment(shipments, hasOnlyDaily ? KLVD : STANDARD).value,
  };
}

export async function saveOrderApi({ paymentMethod, groups, isGiftOrder }: OrderRequest): Promise<GatewayResponse> {
  const memberId = appData.getRedOzazidMemberId();
  const { options, slot } = getDeliveryOptions(groups);
  const response = await Api.post<GatewayResponse>({
    baseURL: apiEndpoints.getCheckoutUrl(),
    endpoint: '/saveOrder',
    params: { v: 3, ...(appData.getIsDynamicETAExpEnabled() && { use_dynamic_eta: 1 }) },
    postData: {
      payment_method: paymentMethod,
      delivery_options: options,
      slot,
      source: 'app',
      is_gift: isGiftOrder ? 1 : 0,
      ...(memberId && { external_member_id: memberId }),
    },
  });
  // Without a URL, it is unknown whether the server has accepted the order.
  if (typeof response.url !== 'string' || !response.url) throw markNoResponse(new Error(AppStrings.errors.SOMETHING_WENT_WRONG));
  return response;
}

/**
 * Returns whether the server has accepted the last order although its response was lost. An accepted order empties the
 * cart, so the function fetches the cart to find out. `OpenAcceptedOrder` then opens the next screen.
 */
export async function isPreviousOrderAccepted(): Promise<boolean> {
  return isOrderUnconfirmed() && isCartEmptied(await runQuietly(getCartMutation));
}

function tagRecording({ pg }: GatewayResponse): void {
  if (pg) ClarityTracking.setCustomTag('pg', pg);
  const country = appData.getCountry();
  if (country) ClarityTracking.setCustomTag('country_code', country);
}

/**
 * Sends the order once, without retries. Resolves to null if the request has failed, but the cart shows that the server
 * has accepted the order. `amountDue` is the amount left to pay.
 */
export async function placeOrder(request: OrderRequest, amountDue: number): Promise<GatewayResponse | null> {
  saveGiftChoice();
  saveOrderedItems();
  saveUnconfirmedOrder({ isOnline: request.paymentMethod === PaymentCodes.ONLINE && amountDue > 0 });
  const [error, response] = await to(saveOrderApi(request));
  if (error instanceof SaveOrderSlotError) {
    clearUnconfirmedOrder();
    replaceSlots(error.slots);
    throw error;
  }
  if (error) {
    stopAwaitingResponse();
    // After a lost connection, the device may send the request a second time, and the error response may be about this
    // duplicate. Only the cart shows whether the first request succeeded.
    const [isUnknown, isAccepted] = await to(isPreviousOrderAccepted());
    if (isAccepted) return null;
    if (!isUnknown && !hasNoResponse(error)) clearUnconfirmedOrder();
    throw error;
  }
  clearUnconfirmedOrder();
  tagRecording(response);
  return response;
}
