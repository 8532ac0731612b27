import type { ShopApp } from './session';

export function startupRoutes(app: ShopApp) {
  void app;
}
