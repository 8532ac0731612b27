import type { ShopApp } from '../session';

export function locationRoutes(app: ShopApp) {
  void app;
}
