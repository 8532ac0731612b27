import { memoize } from 'es-toolkit/function/memoize';

import type { Engine, Global } from './engine';
import { readExpoModules, readReactModules, type Method, type Methods, type System } from './package-methods';

type Answer = (...args: unknown[]) => unknown;
type ModuleAnswers = Record<string, unknown>;
/** Return values by module and method. An entry that is not a method of the module is a constant or a class. */
export type Answers = Record<string, ModuleAnswers>;

/** React Native also looks for these methods in modules that don't have them. */
const OPTIONAL = ['getConstants', 'forceTouchAvailable'];
/** View config for older packages, whose views are native modules. On iOS, their names end in "Manager". */
const OLD_VIEW = { NativeProps: {}, directEventTypes: {}, bubblingEventTypes: {}, Commands: {}, Constants: {} };

const isClass = (value: unknown) => /^class\b/.test(String(value));

/**
 * Returns a native method that returns the result of `answer`, or a promise of this result. Without
 * `answer`, the method returns the empty value of its return type.
 */
function makeMethod(engine: Engine, name: string, { isAsync, takes, empty }: Method, answer: Answer = () => empty): Answer {
  return (...args) => {
    if (takes !== undefined && args.length !== takes) throw new engine.Error(`${name} takes ${takes} arguments, not ${args.length}`);
    return isAsync ? engine.promise(() => answer(...args)) : engine.copy(answer(...args));
  };
}

/** Adds to `module` the methods that its package has, and no others. */
function fill(engine: Engine, module: Global, name: string, methods: Methods, answers: ModuleAnswers = {}): Global {
  const others = Object.entries(answers).filter(([each]) => !methods.has(each));
  for (const [each, value] of others)
    if (typeof value === 'function' && !isClass(value)) throw new Error(`There is an answer for ${name}.${each}, which no package has`);
  const constants = Object.fromEntries(others.map(([each, value]) => [each, engine.copy(value)]));

  for (const [each, method] of methods) module[each] = makeMethod(engine, `${name}.${each}`, method, answers[each] as Answer | undefined);
  if (!methods.has('getConstants')) return Object.assign(module, constants);
  module.getConstants = () => engine.copy({ ...(methods.get('getConstants')?.empty as object), ...constants });
  return module;
}

const byName = (find: (name: string) => unknown) =>
  new Proxy({}, { get: (_, name) => (typeof name === 'string' ? find(name) : undefined) });

/** `onMissing` is called for every method that the app looks for and no package has, even if the app hides the exception. */
export function makeReactModules(engine: Engine, system: System, answers: Answers, onMissing: (method: string) => void): Global {
  const packages = readReactModules(system);
  const find = memoize((name: string) => {
    const methods = packages.get(name);
    if (!methods) return null;
    return new Proxy(fill(engine, {}, name, methods, answers[name]), {
      get(module, each) {
        if (typeof each === 'string' && !(each in module) && !OPTIONAL.includes(each)) onMissing(`${name}.${each}`);
        return Reflect.get(module, each);
      },
    });
  });
  const views = [...packages.keys()].map((name) => [name.replace(/Manager$/, ''), OLD_VIEW]);
  return {
    __turboModuleProxy: find,
    nativeModuleProxy: byName(find),
    __nativeComponentRegistry__hasComponent: () => true,
    RN$LegacyInterop_UIManager_getConstants: () => engine.copy(Object.fromEntries(views)),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: () => undefined,
    RN$LegacyInterop_UIManager_getDefaultEventTypes: () => engine.copy({}),
  };
}

export function makeExpoModules(engine: Engine, system: System, answers: Answers, NativeModule: new () => object): object {
  const packages = readExpoModules(system);
  return byName(
    memoize((name: string) => {
      const methods = packages.get(name);
      return methods && fill(engine, new NativeModule() as Global, name, methods, answers[name]);
    }),
  );
}
