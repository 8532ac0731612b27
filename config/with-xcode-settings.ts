/**
 * An archive made in Xcode's own window knows no settings of a shell: it reads them here, as they were
 * when the project was made. Those of a shell that builds go first.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

import { withDangerousMod, type ConfigPlugin } from 'expo/config-plugins';

import { insert } from './generated-files';

/** It opens the crash reports, and the scripts that need it have a file of their own for it. */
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
