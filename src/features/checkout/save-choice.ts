import { FirebaseAnalytics } from '@/analytics/firebase';
import { store } from '@/core/atoms';
import { hasNoResponse } from '@/core/errors';
import { to } from '@/core/result';
import { cartReadAtom } from '@/state/cart';
import { markSlotsOutdated } from '@/state/delivery-slots';
import { runQuietly } from '@/state/query-client';
import { shipmentWriteAtom } from '@/state/shipments';
import { isMiniFactoryAsFactoryAtom } from '@/state/store-slots';

import { getShipments, type DeliveryChoice } from './delivery-choice';
import { deliveryAtom } from './delivery-sources';
import { clearReview } from './review-check';
import type { Run } from './run-abortable';
import { saveDeliveryOptionsMutation } from './save-delivery';
import { applyStoreCreditMutation } from './store-credit';

/** Saves the selected delivery slots and prepares the review. */
export async function saveDeliveryChoice(run: Run, choice: DeliveryChoice): Promise<void> {
  const shipment = getShipments(choice, store.get(deliveryAtom), store.get(isMiniFactoryAsFactoryAtom));
  store.set(shipmentWriteAtom, shipment);
  const [error] = await to(run(saveDeliveryOptionsMutation, { shipment }));
  if (error) {
    if (!hasNoResponse(error)) markSlotsOutdated();
    throw error;
  }
  clearReview();
  // Ignore errors: store credit and wallet are optional, and the review shows how much they pay.
  await to(runQuietly(applyStoreCreditMutation));
  const cart = store.get(cartReadAtom);
  if (cart) FirebaseAnalytics.trackShippingInfo({ cart });
}
