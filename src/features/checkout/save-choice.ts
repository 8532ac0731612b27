import { FirebaseAnalytics } from '@/analytics/firebase';
import { store } from '@/core/cells';
import { AppStrings } from '@/core/app-strings';
import { GlobalError, isUnanswered } from '@/core/errors';
import { to } from '@/core/result';
import { cartReadAtom } from '@/state/cart';
import { markSlotsRefused } from '@/state/delivery-slots';
import { globalErrorWriteAtom } from '@/state/global-error';
import { runMutation } from '@/state/query-client';
import { shipmentWriteAtom } from '@/state/shipments';
import { isMiniFactoryAsFactoryAtom } from '@/state/store-slots';

import { getShipments, type DeliveryChoice } from './delivery-choice';
import { deliveryAtom } from './delivery-sources';
import { forgetReview } from './review-check';
import { saveDelivery } from './save-delivery';
import { storeCreditSync } from './store-credit';

/** Saves how the order is delivered. Without success the shopper has read why. */
export async function saveDeliveryChoice(choice: DeliveryChoice): Promise<boolean> {
  const shipment = getShipments(choice, store.get(deliveryAtom), store.get(isMiniFactoryAsFactoryAtom));
  store.set(shipmentWriteAtom, shipment);
  const [error] = await to(runMutation(saveDelivery, { shipment }));
  if (error) {
    if (!isUnanswered(error)) markSlotsRefused();
    const message = error.message || AppStrings.errors.SOMETHING_WENT_WRONG;
    if (!(error instanceof GlobalError)) store.set(globalErrorWriteAtom, new GlobalError({ title: AppStrings.cart.CHECKOUT, message }));
    return false;
  }
  forgetReview();
  // The order can be reviewed without it; the review says what the wallet pays.
  await to(runMutation(storeCreditSync, undefined));
  const cart = store.get(cartReadAtom);
  if (cart) FirebaseAnalytics.trackShippingInfo({ cart });
  return true;
}
