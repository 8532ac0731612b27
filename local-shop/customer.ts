import type { ShopApp } from './session';

export function customerRoutes(app: ShopApp) {
  void app;
}
