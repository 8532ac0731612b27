/** Finds native modules without a codegen spec: their native source code names the methods that JavaScript can call. */
import { existsSync, readFileSync, readdirSync } from 'node:fs';
import { join } from 'node:path';

import type { Method, Methods, System } from './package-methods';

const NATIVE_FOLDERS = { android: ['android'], ios: ['ios', 'iOS', 'apple'] };
const NATIVE_CODE = { android: /\.(java|kt)$/, ios: /\.(mm?|swift)$/ };

export function findFiles(folder: string, names: RegExp): string[] {
  // Names are relative to `folder`, so the filter excludes only subfolders. The path of the
  // package itself contains `node_modules` and must not count.
  return (readdirSync(folder, { recursive: true }) as string[])
    .filter((name) => names.test(name) && !/(^|\/)(node_modules|__\w+__|oldarch|build)\//.test(name))
    .map((name) => join(folder, name));
}

/**
 * Missing folders are dropped because `readdirSync` would throw on them.
 */
const foldersOf = (folder: string, system: System) => NATIVE_FOLDERS[system].map((name) => join(folder, name)).filter(existsSync);
export const hasNativeCode = (folder: string, system: System) => foldersOf(folder, system).length > 0;
const readNativeCode = (folder: string, system: System) =>
  foldersOf(folder, system).flatMap((each) => findFiles(each, NATIVE_CODE[system]));

/** Returns a module name, which is a string literal or a constant in the source code. */
function readName(code: string, declaration: RegExp): string | undefined {
  const [, quoted, constant] = declaration.exec(code) ?? [];
  // For a constant, looks for its assignment on one line of the same source: `getName() = NAME`
  // with `NAME = "Camera"` gives `Camera`. The result is undefined if neither form matches.
  return quoted ?? (constant && new RegExp(`\\b${constant}\\b.*=\\s*"(\\w+)"`).exec(code)?.[1]);
}

const JAVA_METHOD = /@ReactMethod(?:\([^)]*\))?\s+(?:@\w+(?:\([^)]*\))?\s+)*(?:[\w<>[\], ]+\s)?(\w+)\s*\(([^)]*)\)/g;

function readJavaModule(code: string): [string | undefined, Methods] {
  const methods = [...code.matchAll(JAVA_METHOD)].map(([, name = '', parameters = '']): [string, Method] => [
    name,
    { isAsync: /\bPromise\b/.test(parameters) },
  ]);
  // Accepts a Java body with `return` as well as a Kotlin expression after `=`.
  return [readName(code, /getName\(\)[^{=]*[{=]\s*(?:return\s+)?(?:"(\w+)"|(\w+))/), new Map(methods)];
}

/**
 * The first macro argument is the name that JavaScript sees. The rest, up to `{` or `;`, holds the
 * parameter types that reveal a promise.
 */
const OBJECTIVE_C_METHOD = /RCT_(?:EXPORT|REMAP|EXTERN)_(?:\w+_)?METHOD\(\s*(\w+)([^{;]*)/g;
const LISTENER_METHODS: [string, Method][] = ['addListener', 'removeListeners'].map((name) => [name, { isAsync: false }]);

function readObjectiveCModule(code: string): [string | undefined, Methods] {
  // `RCT_EXPORT_MODULE()` without an argument exports the class name, here without its `RCT`
  // prefix.
  const [, ownName, name] = /@implementation (?:RCT)?(\w+)[^]*?RCT_EXPORT_MODULE\((\w*)/.exec(code) ?? [];
  const methods = [...code.matchAll(OBJECTIVE_C_METHOD)].map(([, each = '', rest = '']): [string, Method] => [
    each,
    { isAsync: rest.includes('RCTPromiseResolveBlock') },
  ]);
  // `name` is an empty string when the macro has no argument, so `||` is needed where `??` would
  // keep it. Classes with `supportedEvents` inherit the listener methods from React Native's event
  // emitter, so their own source doesn't export them.
  return [name || ownName, new Map([...methods, ...(code.includes('supportedEvents') ? LISTENER_METHODS : [])])];
}

/** Reads the native modules of a package without a codegen spec. */
export function* readOlderSources(folder: string, system: System): Generator<[string, Methods]> {
  for (const file of readNativeCode(folder, system)) {
    // An Objective-C file may contain several classes.
    for (const part of readFileSync(file, 'utf8').split(/(?=^@implementation)/m)) {
      const [name, methods] = system === 'android' ? readJavaModule(part) : readObjectiveCModule(part);
      if (name) yield [name, methods];
    }
  }
}

/** Reads Expo modules, which declare their name and their functions in `definition()`. */
export function* readExpoSources(folder: string, system: System): Generator<[string, Methods]> {
  for (const file of readNativeCode(folder, system)) {
    const code = readFileSync(file, 'utf8');
    const name = /\bdefinition\(\)/.test(code) && readName(code, /\bName\((?:"(\w+)"|(\w+))\)/);
    if (!name) continue;
    // Matches only names written as string literals. `AsyncFunction("load")` captures `Async` and
    // becomes asynchronous, while `Function("load")` leaves that group undefined and becomes
    // synchronous.
    const functions = code.matchAll(/\b(Async)?Function(?:<.*?>)?\(\s*"(\w+)"/g);
    yield [name, new Map([...functions].map(([, isAsync, each = '']) => [each, { isAsync: Boolean(isAsync) }]))];
  }
}
