/**
 * Which native modules and methods exist on a phone, read from the packages themselves: from the specifications that
 * native code is generated from, and from the native sources of older packages and of Expo's.
 */
import { existsSync, readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';

import { ROOT } from '../../scripts/lib/project.mjs';

import { readSpecification } from './specifications';

export type System = 'android' | 'ios';

export interface Method {
  isAsync: boolean;
  /** How many arguments it takes, where that is known. */
  takes?: number;
  /** What it answers when nobody has written an answer. */
  empty?: unknown;
}
export type Methods = Map<string, Method>;
export type Modules = Map<string, Methods>;

interface Package {
  dependencies?: Record<string, string>;
  codegenConfig?: { type?: string; jsSrcsDir?: string };
}

const PACKAGES = join(ROOT, 'node_modules');
const NATIVE_FOLDERS = { android: ['android'], ios: ['ios', 'iOS', 'apple'] };
const NATIVE_CODE = { android: /\.(java|kt)$/, ios: /\.(mm?|swift)$/ };
const OTHER_SYSTEM = { android: /IOS\.\w+$/, ios: /Android\.\w+$/ };

const readPackage = (folder: string) => JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8')) as Package;

function readAll(folder: string, names: RegExp): string[] {
  return (readdirSync(folder, { recursive: true }) as string[])
    .filter((name) => names.test(name) && !/(^|\/)(node_modules|__\w+__|oldarch|build)\//.test(name))
    .map((name) => join(folder, name));
}

const foldersOf = (folder: string, system: System) => NATIVE_FOLDERS[system].map((name) => join(folder, name)).filter(existsSync);
const readNativeCode = (folder: string, system: System) => foldersOf(folder, system).flatMap((each) => readAll(each, NATIVE_CODE[system]));

/** A package of React Native's present form: what it promises is checked when the app is compiled. */
function* specified(folder: string, { codegenConfig }: Package, system: System) {
  for (const file of readAll(join(folder, codegenConfig?.jsSrcsDir ?? '.'), /(^|\/)Native\w+\.(ts|tsx|js)$/))
    if (!OTHER_SYSTEM[system].test(file)) yield* readSpecification(file);
}

/** A name may be written out or stand in a constant. */
function readName(code: string, place: RegExp): string | undefined {
  const [, quoted, constant] = place.exec(code) ?? [];
  return quoted ?? (constant && new RegExp(`\\b${constant}\\b.*=\\s*"(\\w+)"`).exec(code)?.[1]);
}

const JAVA_METHOD = /@ReactMethod(?:\([^)]*\))?\s+(?:@\w+(?:\([^)]*\))?\s+)*(?:[\w<>[\], ]+\s)?(\w+)\s*\(([^)]*)\)/g;

function readJavaModule(code: string): [string | undefined, Methods] {
  const methods = [...code.matchAll(JAVA_METHOD)].map(([, name = '', parameters = '']): [string, Method] => [name, { isAsync: /\bPromise\b/.test(parameters) }]);
  return [readName(code, /getName\(\)[^{=]*[{=]\s*(?:return\s+)?(?:"(\w+)"|(\w+))/), new Map(methods)];
}

const OBJECTIVE_C_METHOD = /RCT_(?:EXPORT|REMAP|EXTERN)_(?:\w+_)?METHOD\(\s*(\w+)([^{;]*)/g;
const LISTENING: [string, Method][] = ['addListener', 'removeListeners'].map((name) => [name, { isAsync: false }]);

function readObjectiveCModule(code: string): [string | undefined, Methods] {
  const [, ownName, name] = /@implementation (?:RCT)?(\w+)[^]*?RCT_EXPORT_MODULE\((\w*)/.exec(code) ?? [];
  const methods = [...code.matchAll(OBJECTIVE_C_METHOD)].map(([, each = '', rest = '']): [string, Method] => [each, { isAsync: rest.includes('RCTPromiseResolveBlock') }]);
  return [name || ownName, new Map([...methods, ...(code.includes('supportedEvents') ? LISTENING : [])])];
}

/** A package of the older form. */
function* exported(folder: string, system: System): Generator<[string, Methods]> {
  for (const file of readNativeCode(folder, system)) {
    // One file may hold several classes.
    for (const part of readFileSync(file, 'utf8').split(/(?=^@implementation)/m)) {
      const [name, methods] = system === 'android' ? readJavaModule(part) : readObjectiveCModule(part);
      if (name) yield [name, methods];
    }
  }
}

/** Expo's modules tell their name and functions in one definition. */
function* defined(folder: string, system: System): Generator<[string, Methods]> {
  for (const file of readNativeCode(folder, system)) {
    const code = readFileSync(file, 'utf8');
    const name = /\bdefinition\(\)/.test(code) && readName(code, /\bName\((?:"(\w+)"|(\w+))\)/);
    if (!name) continue;
    const functions = code.matchAll(/\b(Async)?Function(?:<.*?>)?\(\s*"(\w+)"/g);
    yield [name, new Map([...functions].map(([, isAsync, each = '']) => [each, { isAsync: Boolean(isAsync) }]))];
  }
}

const merge = (entries: Iterable<[string, Methods]>): Modules => {
  const modules: Modules = new Map();
  for (const [name, methods] of entries) modules.set(name, new Map([...(modules.get(name) ?? []), ...methods]));
  return modules;
};

/** The modules that the build links: those of the app's own dependencies. */
export function readReactModules(system: System): Modules {
  const names = Object.keys(readPackage(ROOT).dependencies ?? {});
  return merge(
    names.flatMap((name) => {
      const folder = join(PACKAGES, name);
      const content = readPackage(folder);
      if (name !== 'react-native' && foldersOf(folder, system).length === 0) return [];
      return [...(content.codegenConfig ? specified(folder, content, system) : exported(folder, system))];
    }),
  );
}

export function readExpoModules(system: System): Modules {
  const names = readdirSync(PACKAGES).filter((name) => existsSync(join(PACKAGES, name, 'expo-module.config.json')));
  return merge(names.flatMap((name) => [...defined(join(PACKAGES, name), system)]));
}
