/** Shows the app in the browser, from whatever state the clone is in. */
import { buildBrowserApp, installPackages, runTool } from './lib/project.mjs';

await installPackages();
await buildBrowserApp();
const { code } = await runTool('tsx', ['local-shop/server.ts', ...process.argv.slice(2)]);
process.exit(code);
