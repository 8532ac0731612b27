import { parseArgs } from 'node:util';
import { serve } from '@hono/node-server';

import { app } from './app';

const { values } = parseArgs({ options: { port: { type: 'string', default: '8080' } } });

serve({ fetch: app.fetch, port: Number(values.port) }, ({ port }) => {
  console.log(`http://localhost:${port}/`);
});
