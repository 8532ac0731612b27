/** Which roads through the app end nowhere when one server call misbehaves. For developers: a whole run takes long. */
import { buildBrowserApp, installBrowser, installPackages, runTool } from './lib/project.mjs';

await installPackages();
installBrowser();
await buildBrowserApp();
const { code } = await runTool('tsx', ['scripts/faults/main.ts', ...process.argv.slice(2)]);
process.exit(code);
