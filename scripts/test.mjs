/** Runs all checks in parallel. Tests of a build start once that build is complete. */
import { buildBrowserApp, installBrowser, installPackages, runTool } from './lib/project.mjs';
import { buildPhoneApps } from './lib/phone-apps.mjs';

async function check(name, tool, args) {
  const started = Date.now();
  const { code, output } = await runTool(tool, args, { quiet: true });
  console.log(`\n${code === 0 ? '✓' : '✗'} ${name} (${((Date.now() - started) / 1000).toFixed(1)} s)`);
  if (code !== 0 || !['types', 'lint', 'formatting'].includes(name)) console.log(output.trim());
  return code === 0;
}

/** Runs `build`, then the tests of its output. */
async function checkBuilt(build, name, ...files) {
  try {
    await build();
  } catch (error) {
    console.error(error.message);
    return false;
  }
  return check(name, 'tsx', ['--test', ...files]);
}

await installPackages();
installBrowser();

const results = await Promise.all([
  check('types', 'tsc', ['--noEmit', '-p', '.']),
  check('lint', 'oxlint', []),
  check('formatting', 'oxfmt', ['--check']),
  check('unit tests', 'jest', ['--silent']),
  checkBuilt(buildPhoneApps, 'end-to-end tests of the native apps', 'journeys/phones/android.test.ts', 'journeys/phones/ios.test.ts'),
  checkBuilt(buildBrowserApp, 'end-to-end tests in the browser', 'journeys/all.ts'),
]);

process.exit(results.every(Boolean) ? 0 : 1);
