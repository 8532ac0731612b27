import { memoize } from 'es-toolkit/function/memoize';

import type { Engine, Global } from './engine';
import { readExpoModules, readReactModules, type Method, type Methods, type System } from './package-methods';

type NativeFunction = (...args: unknown[]) => unknown;
type ModuleResults = Record<string, unknown>;
/** Functions that return the results of native methods, by module and method. Other entries are constants or classes. */
export type MethodResults = Record<string, ModuleResults>;

/** Some packages also read these properties of modules that don't have them. */
const OPTIONAL_METHODS = ['getConstants', 'forceTouchAvailable'];
/** View config for older packages, whose views are native modules. On iOS, the names of these modules usually end in "Manager". */
const LEGACY_VIEW_CONFIG = { NativeProps: {}, directEventTypes: {}, bubblingEventTypes: {}, Commands: {}, Constants: {} };

const isClass = (value: unknown) => /^class\b/.test(String(value));

/**
 * Creates a native method. It returns the result of `getResult`, or a promise of this result if the method is
 * asynchronous. Without `getResult`, the result is the default value of the return type, if known.
 */
function makeMethod(
  engine: Engine,
  name: string,
  { isAsync, argumentCount, defaultValue }: Method,
  getResult: NativeFunction = () => defaultValue,
): NativeFunction {
  return (...args) => {
    if (argumentCount !== undefined && args.length !== argumentCount)
      throw new engine.Error(`${name} takes ${argumentCount} arguments, not ${args.length}`);
    return isAsync ? engine.createPromise(() => getResult(...args)) : engine.copy(getResult(...args));
  };
}

/** Adds the methods of the package to `module`, and the constants in `results`. Throws if `results` contains an unknown method. */
function addMethods(engine: Engine, module: Global, name: string, methods: Methods, results: ModuleResults = {}): Global {
  const others = Object.entries(results).filter(([each]) => !methods.has(each));
  for (const [each, value] of others)
    if (typeof value === 'function' && !isClass(value))
      throw new Error(`There is a result for ${name}.${each}, but no package has this method`);
  const constants = Object.fromEntries(others.map(([each, value]) => [each, engine.copy(value)]));

  for (const [each, method] of methods)
    module[each] = makeMethod(engine, `${name}.${each}`, method, results[each] as NativeFunction | undefined);
  if (!methods.has('getConstants')) return Object.assign(module, constants);
  module.getConstants = () => engine.copy({ ...(methods.get('getConstants')?.defaultValue as object), ...constants });
  return module;
}

const createLookup = (find: (name: string) => unknown) =>
  new Proxy({}, { get: (_, name) => (typeof name === 'string' ? find(name) : undefined) });

/**
 * Returns the globals through which React Native finds native modules. Calls `onMissing` if the app reads a method that the
 * module doesn't have. Calling this method also throws, but the app may catch that exception.
 */
export function makeReactModules(engine: Engine, system: System, results: MethodResults, onMissing: (method: string) => void): Global {
  const packages = readReactModules(system);
  const find = memoize((name: string) => {
    const methods = packages.get(name);
    if (!methods) return null;
    return new Proxy(addMethods(engine, {}, name, methods, results[name]), {
      get(module, each) {
        if (typeof each === 'string' && !(each in module) && !OPTIONAL_METHODS.includes(each)) onMissing(`${name}.${each}`);
        return Reflect.get(module, each);
      },
    });
  });
  const views = [...packages.keys()].map((name) => [name.replace(/Manager$/, ''), LEGACY_VIEW_CONFIG]);
  return {
    __turboModuleProxy: find,
    nativeModuleProxy: createLookup(find),
    __nativeComponentRegistry__hasComponent: () => true,
    RN$LegacyInterop_UIManager_getConstants: () => engine.copy(Object.fromEntries(views)),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: () => undefined,
    RN$LegacyInterop_UIManager_getDefaultEventTypes: () => engine.copy({}),
  };
}

export function makeExpoModules(engine: Engine, system: System, results: MethodResults, NativeModule: new () => object): object {
  const packages = readExpoModules(system);
  return createLookup(
    memoize((name: string) => {
      const methods = packages.get(name);
      return methods && addMethods(engine, new NativeModule() as Global, name, methods, results[name]);
    }),
  );
}
