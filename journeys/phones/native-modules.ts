import type { Engine, Global } from './engine';
import { readExpoModules, readReactModules, type Method, type Modules, type System } from './package-methods';

/** What a native module answers, by method; what isn't a method is a constant of the module. */
export type Answers = Record<string, Record<string, unknown>>;
type Answer = (...args: unknown[]) => unknown;

/**
 * Gives the app the native modules that its packages bring, each with the methods that the package has and no other.
 * A method without an answer in `answers.ts` answers with the least that its type allows.
 */
export class NativeModules {
  private readonly given = new Map<string, Global>();
  private readonly AppPromise: PromiseConstructor;

  constructor(
    private readonly engine: Engine,
    private readonly system: System,
    private readonly answers: Answers,
  ) {
    this.AppPromise = engine.global.Promise as PromiseConstructor;
  }

  installReact(): void {
    const modules = readReactModules(this.system);
    const find = (name: string) => this.give(modules, name, {});
    Object.assign(this.engine.global, {
      __turboModuleProxy: find,
      nativeModuleProxy: new Proxy({}, { get: (_, name) => (typeof name === 'string' ? find(name) : undefined) }),
    });
  }

  installExpo(NativeModule: new () => Global): object {
    const modules = readExpoModules(this.system);
    return new Proxy({}, { get: (_, name) => (typeof name === 'string' ? (this.give(modules, name, new NativeModule()) ?? undefined) : undefined) });
  }

  private give(modules: Modules, name: string, module: Global): Global | null {
    const methods = modules.get(name);
    if (!methods) return null;
    const known = this.given.get(name);
    if (known) return known;
    this.given.set(name, module);

    const answers = this.answers[name] ?? {};
    const constants = Object.fromEntries(Object.entries(answers).filter(([each]) => !methods.has(each)));
    const hasOwnConstants = methods.has('getConstants');
    if (!hasOwnConstants) Object.assign(module, constants);
    for (const [each, method] of methods) {
      const answer = each === 'getConstants' ? () => ({ ...(method.empty as object), ...constants }) : answers[each];
      module[each] = this.toFunction(`${name}.${each}`, method, (answer as Answer | undefined) ?? (() => method.empty));
    }
    return module;
  }

  private toFunction(name: string, { isAsync, takes }: Method, answer: Answer): Answer {
    return (...args) => {
      if (takes !== undefined && args.length !== takes) throw new Error(`${name} takes ${takes} arguments, not ${args.length}`);
      if (!isAsync) return this.engine.copy(answer(...args));
      return new this.AppPromise((resolve, reject) => {
        Promise.resolve()
          .then(() => answer(...args))
          .then((value) => resolve(this.engine.copy(value ?? null)), reject);
      });
    };
  }
}
