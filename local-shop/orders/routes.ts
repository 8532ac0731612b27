/*
 * Registers the routes for orders on the app by calling the register function of each module in
 * this folder that has routes.
 */
import type { ShopApp } from '../session';
import { orderDetailsRoutes } from './details';
import { issueRoutes } from './issues';
import { orderListRoutes } from './list';
import { photoRoutes } from './photos';
import { ratingRoutes } from './ratings';
import { trackingRoutes } from './tracking';

export function orderRoutes(app: ShopApp) {
  orderListRoutes(app);
  orderDetailsRoutes(app);
  trackingRoutes(app);
  ratingRoutes(app);
  issueRoutes(app);
  photoRoutes(app);
}
