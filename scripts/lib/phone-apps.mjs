/**
 * Bundles the app for Android and iOS, with one JavaScript file for each. `npm run bundle` compiles the files to Hermes bytecode,
 * and the end-to-end tests in `journeys/phones` run them.
 */
import { existsSync, readdirSync, rmSync } from 'node:fs';
import { join } from 'node:path';

import { APP_SOURCES, ROOT, once, runTool } from './project.mjs';

const FOLDER = join(ROOT, '.cache', 'phone-apps');
export const SYSTEMS = ['android', 'ios'];

export function buildPhoneApps() {
  return once(
    'phone-apps-built',
    APP_SOURCES,
    () => existsSync(FOLDER),
    async () => {
      console.log('Bundling the app for Android and iOS…');
      rmSync(FOLDER, { recursive: true, force: true });
      const { code, output } = await runTool(
        'expo',
        ['export', ...SYSTEMS.flatMap((system) => ['--platform', system]), '--no-bytecode', '--no-minify', '--output-dir', FOLDER],
        { quiet: true, env: { CI: '1', EXPO_NO_TELEMETRY: '1' } },
      );
      if (code !== 0) throw new Error(`The bundles for Android and iOS failed:\n${output}`);
    },
  );
}

export function findPhoneApp(system) {
  const folder = join(FOLDER, '_expo', 'static', 'js', system);
  return join(
    folder,
    readdirSync(folder).find((file) => file.endsWith('.js')),
  );
}
