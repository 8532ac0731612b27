/** Starts the mock server and the bundler with Fast Refresh. Devices in the same network can open the app, too. */
import { networkInterfaces } from 'node:os';

import { installPackages, runTool } from './lib/project.mjs';

const SHOP_PORT = process.env.SHOP_PORT ?? '8080';

const address = Object.values(networkInterfaces())
  .flat()
  .find((each) => each && each.family === 'IPv4' && !each.internal)?.address;
const shop = `http://${address ?? 'localhost'}:${SHOP_PORT}/`;

await installPackages();
void runTool('tsx', ['watch', 'local-shop/server.ts', '--port', SHOP_PORT, '--host', '0.0.0.0']);
const { code } = await runTool('expo', ['start', ...process.argv.slice(2)], {
  env: {
    SHOP_PORT,
    KELVARO_ENV: 'development',
    KELVARO_DEVELOPMENT_URL: shop,
    KELVARO_API_URL: shop,
    KELVARO_STATIC_URL: shop,
  },
});
process.exit(code);
