/*
 * Registers the place, event and rider routes on the one app it receives.
 */
import type { ShopApp } from '../session';
import { eventRoutes } from './events';
import { placeRoutes } from './places';
import { riderRoutes } from './rider';

export function locationRoutes(app: ShopApp) {
  placeRoutes(app);
  eventRoutes(app);
  riderRoutes(app);
}
