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

serve({ fetch: app.fetch, port: Number(values.port), hostname: values.host }, ({ port }) => {
  console.log(`http://localhost:${port}/`);
});
