import type { ShopApp } from './session';

export function catalogueRoutes(app: ShopApp) {
  void app;
}
