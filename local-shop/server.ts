import { parseArgs } from 'node:util';
import { serve } from '@hono/node-server';

import { app } from './app';

const { values } = parseArgs({
  options: {
    port: { type: 'string', default: '8080' },
    // Only this computer can connect by default, because everybody who can connect can sign in as any customer.
    host: { type: 'string', default: '127.0.0.1' },
  },
});

/** Keeps idle connections open for a minute, because a request can fail if the server closes its connection at the same moment. */
const serverOptions = { keepAliveTimeout: 60_000 };

serve({ fetch: app.fetch, port: Number(values.port), hostname: values.host, serverOptions }, ({ port }) => {
  console.log(`http://localhost:${port}/`);
});
