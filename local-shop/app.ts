import { Hono } from 'hono';

import { addressRoutes } from './address-book';
import { browserApp } from './browser-app';
import { cartRoutes } from './cart';
import { catalogueRoutes } from './catalogue';
import { checkoutRoutes } from './checkout/routes';
import { controlRoutes } from './control';
import { customerRoutes } from './customer';
import { simulateFaults } from './faults';
import { gameRoutes } from './game-routes';
import { checkHeaders } from './headers';
import { informationRoutes } from './information-pages';
import { locationRoutes } from './location/routes';
import { orderRoutes } from './orders/routes';
import { gatewayRoutes } from './payments/gateways';
import { paymentPageRoutes } from './payments/payment-page';
import { applyPendingChanges } from './payments/settle';
import { pictureRoutes } from './pictures/routes';
import { recipeRoutes } from './recipes';
import { InvalidRequest, ErrorResponse, unreadQuery } from './requests';
import { logRejectedRequest, sessionOf, type ShopEnv } from './session';
import { signInRoutes } from './sign-in';
import { startupRoutes } from './startup';

export const app = new Hono<ShopEnv>();

app.onError((error, c) => {
  if (error instanceof ErrorResponse) return c.json({ status: 'error', message: error.message, ...error.fields });
  const isInvalidRequest = error instanceof InvalidRequest;
  logRejectedRequest(sessionOf(c), c, error.message);
  console.error(`${c.req.method} ${c.req.path}: ${isInvalidRequest ? error.message : error.stack}`);
  return c.json({ status: 'error', message: error.message }, isInvalidRequest ? 400 : 500);
});

app.notFound((c) => {
  logRejectedRequest(sessionOf(c), c, 'unknown URL');
  return c.json({ status: 'error', message: 'unknown URL' }, 404);
});

// In development, the native apps add the prefix `/tarvik` to the paths of the location service. Remove this prefix.
app.all('/tarvik/*', (c) => app.fetch(new Request(c.req.url.replace('/tarvik/', '/'), c.req.raw), c.env));

// Middleware must be registered before the routes.
simulateFaults(app);
checkHeaders(app);
for (const path of ['/xmlconnect/*', '/shop/*', '/payments/*']) {
  app.use(path, (c, next) => {
    applyPendingChanges(sessionOf(c));
    return next();
  });
}
app.use('/xmlconnect/*', async (c, next) => {
  await next();
  const query = unreadQuery(c);
  if (query && c.res.ok) throw new InvalidRequest(`unexpected query: "${query}"`);
});
controlRoutes(app);
startupRoutes(app);
informationRoutes(app);
catalogueRoutes(app);
recipeRoutes(app);
gameRoutes(app);
signInRoutes(app);
customerRoutes(app);
addressRoutes(app);
cartRoutes(app);
checkoutRoutes(app);
gatewayRoutes(app);
paymentPageRoutes(app);
orderRoutes(app);
locationRoutes(app);
pictureRoutes(app);
browserApp(app);
