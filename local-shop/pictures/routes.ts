import type { ShopApp } from '../session';

export function pictureRoutes(app: ShopApp) {
  void app;
}
