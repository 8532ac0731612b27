import { parseArgs } from 'node:util';
import { serve } from '@hono/node-server';

import { app } from './app';

const { values } = parseArgs({
  options: {
    port: { type: 'string', default: '8080' },
    // Whoever reaches the shop may sign in as any of its customers.
    host: { type: 'string', default: '127.0.0.1' },
  },
});

/** A phone that was busy for some seconds must not find its connection closed: that would be a lost call. */
const serverOptions = { keepAliveTimeout: 60_000 };

serve({ fetch: app.fetch, port: Number(values.port), hostname: values.host, serverOptions }, ({ port }) => {
  console.log(`http://localhost:${port}/`);
});
