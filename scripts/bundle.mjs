/** The byte-code bundles for the phones, with their sizes. */
import { readdirSync, rmSync, statSync } from 'node:fs';
import { join } from 'node:path';

import { ROOT, installPackages, runTool } from './lib/project.mjs';

const folder = join(ROOT, '.cache', 'bundles');

await installPackages();
rmSync(folder, { recursive: true, force: true });
const { code } = await runTool('expo', ['export', '--platform', 'android', '--platform', 'ios', '--output-dir', folder], {
  env: { CI: '1', EXPO_NO_TELEMETRY: '1' },
});
if (code !== 0) process.exit(code);

for (const name of readdirSync(folder, { recursive: true }).filter((file) => file.endsWith('.hbc')))
  console.log(`${(statSync(join(folder, name)).size / 1e6).toFixed(1)} MB  ${name}`);
