/**
 * Stores the `KELVARO_…` and `SENTRY_…` environment variables of `npx expo prebuild` in the iOS project, except the Sentry token.
 * Builds that are started in Xcode need them. For builds in a shell, the shell's own variables take precedence.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

import { withDangerousMod, type ConfigPlugin } from 'expo/config-plugins';

import { insert } from './generated-files';

/** Not stored in the iOS project: this token gives access to the crash reports. Sentry can read it from `.env.sentry-build-plugin`. */
const SECRET = 'SENTRY_AUTH_TOKEN';

const quote = (value: string) => `'${value.replaceAll("'", "'\\''")}'`;

function listSettings(): string {
  return Object.entries(process.env)
    .filter(([name]) => /^(KELVARO|SENTRY)_\w+$/.test(name) && name !== SECRET)
    .map(([name, value = '']) => `[ -n "$${name}" ] || export ${name}=${quote(value)}`)
    .sort()
    .join('\n');
}

export const withXcodeSettings: ConfigPlugin = (config) =>
  withDangerousMod(config, [
    'ios',
    (project) => {
      const file = join(project.modRequest.platformProjectRoot, '.xcode.env');
      const settings = { tag: 'settings', after: /^export NODE_BINARY=/, lines: listSettings(), comment: '#' } as const;
      writeFileSync(file, insert(readFileSync(file, 'utf8'), settings));
      return project;
    },
  ]);
