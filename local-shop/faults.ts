/*
 * Installs a middleware that makes requests with a cookie fail on purpose, except those below
 * /shop. The first fault of the session whose path occurs in the request path loses one of its
 * `times`, then replaces, delays or cuts off the response.
 */
import { setTimeout as wait } from 'node:timers/promises';

import { sessionOf, type ShopApp } from './session';

/** Simulates the faults that were requested for this session at /shop. */
export function simulateFaults(app: ShopApp) {
  app.use(async (c, next) => {
    if (c.req.path.startsWith('/shop') || !c.req.header('cookie')) return next();
    const session = sessionOf(c);
    const fault = session.faults.find((each) => c.req.path.includes(each.path));
    if (!fault) return next();
    fault.times -= 1;
    session.faults = session.faults.filter((each) => each.times > 0);
    switch (fault.kind) {
      case 'error':
        return c.json({ status: 'error', message: fault.message ?? 'Our servers are busy. Please try again later.' });
      case 'status':
        return c.json({}, (fault.status ?? 500) as 500);
      case 'invalid-response':
        return c.json({ data: { products: 'many' }, item: 7, message: null });
      case 'lost-request':
        c.env?.incoming?.socket.destroy();
        return c.body(null);
      case 'lost-response':
        // The route runs first, so its changes are kept although the client gets no answer.
        await next();
        c.env?.incoming?.socket.destroy();
        c.res = c.body(null);
        return;
      case 'slow':
        await wait(fault.ms ?? 3000);
        return next();
    }
  });
}
