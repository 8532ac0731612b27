import type { ShopApp } from '../session';
import { eventRoutes } from './events';
import { placeRoutes } from './places';

/** The rider's position joins here, as a file of its own. */
export function locationRoutes(app: ShopApp) {
  placeRoutes(app);
  eventRoutes(app);
}
