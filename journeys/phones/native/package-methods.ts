/** Lists the native modules and methods that the build contains, read from the packages themselves. */
import { existsSync, readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';

import { memoize } from 'es-toolkit/function/memoize';

import { ROOT } from '../../../scripts/lib/project.mjs';

import { findFiles, hasNativeCode, readExpoSources, readOlderSources } from './native-sources';
import { readSpecification } from './specifications';

export type System = 'android' | 'ios';

export interface Method {
  isAsync: boolean;
  /** The number of arguments, if known. */
  argumentCount?: number;
  /** The return value if `MethodResults` has no entry for the method. */
  defaultValue?: unknown;
}
export type Methods = Map<string, Method>;
export type Modules = Map<string, Methods>;

interface Package {
  dependencies?: Record<string, string>;
  codegenConfig?: { type?: string; jsSrcsDir?: string };
}

const PACKAGES_FOLDER = join(ROOT, 'node_modules');
const OTHER_SYSTEM_FILES = { android: /IOS\.\w+$/, ios: /Android\.\w+$/ };

const readPackage = (folder: string) => JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8')) as Package;

/** Reads the codegen specs of a package. The compiler checks the native code of the package against these specs. */
function* readSpecifications(folder: string, { codegenConfig }: Package, system: System) {
  for (const file of findFiles(join(folder, codegenConfig?.jsSrcsDir ?? '.'), /(^|\/)Native\w+\.(ts|tsx|js)$/))
    if (!OTHER_SYSTEM_FILES[system].test(file)) yield* readSpecification(file);
}

const mergeModules = (entries: Iterable<[string, Methods]>): Modules => {
  const modules: Modules = new Map();
  for (const [name, methods] of entries) modules.set(name, new Map([...(modules.get(name) ?? []), ...methods]));
  return modules;
};

/** Returns the native modules of React Native and of the app's direct dependencies, without Expo modules. */
export const readReactModules = memoize((system: System): Modules => {
  const names = Object.keys(readPackage(ROOT).dependencies ?? {});
  return mergeModules(
    names.flatMap((name) => {
      const folder = join(PACKAGES_FOLDER, name);
      const content = readPackage(folder);
      if (name !== 'react-native' && !hasNativeCode(folder, system)) return [];
      return [...(content.codegenConfig ? readSpecifications(folder, content, system) : readOlderSources(folder, system))];
    }),
  );
});

export const readExpoModules = memoize((system: System): Modules => {
  const names = readdirSync(PACKAGES_FOLDER).filter((name) => existsSync(join(PACKAGES_FOLDER, name, 'expo-module.config.json')));
  return mergeModules(names.flatMap((name) => [...readExpoSources(join(PACKAGES_FOLDER, name), system)]));
});
