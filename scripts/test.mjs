/** All checks. The slow ones that don't need each other run side by side. */
import { readdirSync } from 'node:fs';
import { join } from 'node:path';

import { ROOT, buildBrowserApp, installBrowser, installPackages, runTool } from './lib/project.mjs';

async function check(name, tool, args) {
  const started = Date.now();
  const { code, output } = await runTool(tool, args, { quiet: true });
  console.log(`\n${code === 0 ? '✓' : '✗'} ${name} (${((Date.now() - started) / 1000).toFixed(1)} s)`);
  if (code !== 0 || name === 'unit tests' || name === 'journeys') console.log(output.trim());
  return code === 0;
}

await installPackages();
installBrowser();

const builds = buildBrowserApp().then(
  () => true,
  (error) => (console.error(error.message), false),
);
const results = await Promise.all([
  builds,
  check('types', 'tsc', ['--noEmit', '-p', '.']),
  check('lint', 'oxlint', []),
  check('unit tests', 'jest', ['--silent']),
]);
if (results[0]) {
  const journeys = readdirSync(join(ROOT, 'journeys')).filter((file) => file.endsWith('.test.ts'));
  results.push(await check('journeys', 'tsx', ['--test', ...journeys.map((file) => `journeys/${file}`)]));
}

process.exit(results.every(Boolean) ? 0 : 1);
