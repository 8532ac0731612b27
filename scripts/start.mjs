/** Serves the app for the browser and prints its URL. Installs and builds whatever is missing or outdated. */
import { buildBrowserApp, installPackages, runTool } from './lib/project.mjs';

await installPackages();
await buildBrowserApp();
const { code } = await runTool('tsx', ['local-shop/server.ts', ...process.argv.slice(2)]);
process.exit(code);
