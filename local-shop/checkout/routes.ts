import type { ShopApp } from '../session';
import { deliveryRoutes } from './delivery';
import { orderConfirmationRoutes } from './order-confirmation';
import { orderingRoutes } from './place-order';
import { reviewRoutes } from './review';
import { unpaidOrderRoutes } from './unpaid-order';

export function checkoutRoutes(app: ShopApp) {
  deliveryRoutes(app);
  reviewRoutes(app);
  orderingRoutes(app);
  orderConfirmationRoutes(app);
  unpaidOrderRoutes(app);
}
