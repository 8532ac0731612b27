import type { ShopApp } from '../session';
import { deliveryRoutes } from './delivery';
import { orderingRoutes } from './place-order';
import { reviewRoutes } from './review';
import { unfinishedRoutes } from './unfinished';

export function checkoutRoutes(app: ShopApp) {
  deliveryRoutes(app);
  reviewRoutes(app);
  orderingRoutes(app);
  unfinishedRoutes(app);
}
