import { parseArgs } from 'node:util';
import { serve } from '@hono/node-server';

import { app } from './app';

const { values } = parseArgs({
  options: {
    port: { type: 'string', default: '8080' },
    // Only this computer can connect by default, because everybody who can connect may sign in as any customer.
    host: { type: 'string', default: '127.0.0.1' },
  },
});

/** Keep idle connections open for a minute. If the server closed a connection just as a slow device reuses it, the request would fail. */
const serverOptions = { keepAliveTimeout: 60_000 };

serve({ fetch: app.fetch, port: Number(values.port), hostname: values.host, serverOptions }, ({ port }) => {
  console.log(`http://localhost:${port}/`);
});
