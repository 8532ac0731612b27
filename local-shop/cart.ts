import type { ShopApp } from './session';

export function cartRoutes(app: ShopApp) {
  void app;
}
