/** All checks. The slow ones that don't need each other run side by side. */
import { buildBrowserApp, installBrowser, installPackages, runTool } from './lib/project.mjs';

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
if (results[0]) results.push(await check('journeys', 'tsx', ['--test', 'journeys/**/*.test.ts']));

process.exit(results.every(Boolean) ? 0 : 1);
