/** Finds user flows that get stuck when one API call fails. Not part of `npm test`, because a complete run takes hours. */
import { buildBrowserApp, installBrowser, installPackages, runTool } from './lib/project.mjs';

await installPackages();
installBrowser();
await buildBrowserApp();
const { code } = await runTool('tsx', ['scripts/faults/main.ts', ...process.argv.slice(2)]);
process.exit(code);
