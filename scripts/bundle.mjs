/** Builds the Hermes bytecode for Android and iOS, and prints its size. */
import { mkdirSync, statSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join } from 'node:path';

import { SYSTEMS, buildPhoneApps, findPhoneApp } from './lib/phone-apps.mjs';
import { ROOT, installPackages, run } from './lib/project.mjs';

const folder = join(ROOT, '.cache', 'bundles');
/** The compiler options of the Android and iOS builds. They keep debug data out of the bytecode and write it to a source map. */
const OPTIONS = ['-O', '-w', '-output-source-map', '-emit-binary'];
const COMPILERS = { linux: 'linux64-bin/hermesc', darwin: 'osx-bin/hermesc', win32: 'win64-bin/hermesc.exe' };

await installPackages();
await buildPhoneApps();
mkdirSync(folder, { recursive: true });

const packages = createRequire(join(ROOT, 'package.json'));
const compiler = packages.resolve(`hermes-compiler/hermesc/${COMPILERS[process.platform]}`);
const codes = await Promise.all(
  SYSTEMS.map(async (system) => {
    const file = join(folder, `${system}.hbc`);
    const { code, output } = await run(compiler, [...OPTIONS, '-out', file, findPhoneApp(system)], { quiet: true });
    console.log(code === 0 ? `${(statSync(file).size / 1e6).toFixed(1)} MB  ${system}` : output);
    return code;
  }),
);
process.exit(Math.max(...codes));
