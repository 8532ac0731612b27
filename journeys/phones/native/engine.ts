import vm from 'node:vm';

import missing from '../../../scripts/lint/not-on-phones.json';

/** Newer versions of Node have these; lint can't tell them from the methods of lists. */
const OF_ITERATORS = ['drop', 'every', 'filter', 'find', 'flatMap', 'forEach', 'map', 'reduce', 'some', 'take', 'toArray'].map(
  (name) => `Iterator.prototype.${name}`,
);
const MISSING = [...missing, ...OF_ITERATORS, 'Iterator', 'SharedArrayBuffer', 'Atomics', 'WebAssembly', 'FinalizationRegistry'];

/** Without this, React Native brings a Promise of its own, which hides what nobody handles. */
const HERMES = { hasPromise: () => true, enablePromiseRejectionTracker: () => undefined, getRuntimeProperties: () => ({}) };

export type Global = Record<string, unknown>;

/** The language as the phones' engine knows it, in a world of its own: nothing of Node is in it. */
export class Engine {
  private readonly context = vm.createContext({});
  readonly global = vm.runInContext('globalThis', this.context) as Global;
  private readonly parse = vm.runInContext('JSON.parse', this.context) as typeof JSON.parse;
  private readonly Promise = vm.runInContext('Promise', this.context) as PromiseConstructor;
  /** The app knows errors of its own world only. */
  readonly Error = vm.runInContext('Error', this.context) as ErrorConstructor;
  private readonly Object = vm.runInContext('Object', this.context) as ObjectConstructor;
  private readonly timers = new Map<number, NodeJS.Timeout>();
  private hasStopped = false;

  constructor(private readonly onError: (error: unknown) => void) {
    for (const path of MISSING) {
      const names = path.split('.');
      const name = names.pop() ?? '';
      const owner = names.reduce<Global | undefined>((parent, each) => parent?.[each] as Global | undefined, this.global);
      if (owner) delete owner[name];
    }
    Object.assign(
      this.global,
      { global: this.global, HermesInternal: HERMES, atob, btoa, TextEncoder, nativePerformanceNow: () => performance.now() },
      this.clock(),
    );
  }

  run(code: vm.Script): void {
    code.runInContext(this.context);
  }

  /** What comes from outside is copied: the app would not take another world's objects for plain ones. */
  copy<Value>(value: Value): Value {
    return value !== null && typeof value === 'object' && !(value instanceof this.Object)
      ? (this.parse(JSON.stringify(value)) as Value)
      : value;
  }

  /** A promise of the app's own world, with what `work` brings. */
  promise(work: () => unknown): Promise<unknown> {
    return new this.Promise((resolve, reject) => {
      Promise.resolve()
        .then(work)
        .then(
          (value) => resolve(this.copy(value ?? null)),
          (error: Error) => reject(new this.Error(error.message)),
        );
    });
  }

  /** Answers that come later find no clock: nothing goes on. */
  stop(): void {
    this.hasStopped = true;
    for (const timer of this.timers.values()) clearTimeout(timer);
  }

  private clock(): Global {
    const start =
      (begin: typeof setTimeout | typeof setInterval) =>
      (run: (...args: unknown[]) => void, ms?: number, ...args: unknown[]) => {
        if (this.hasStopped) return 0;
        const timer = begin(() => this.attempt(() => run(...args)), ms);
        this.timers.set(+timer, timer);
        return +timer;
      };
    const clear = (id: number) => {
      clearTimeout(this.timers.get(id));
      this.timers.delete(id);
    };
    const nextFrame = start(setTimeout);
    return {
      setTimeout: start(setTimeout),
      setInterval: start(setInterval),
      clearTimeout: clear,
      clearInterval: clear,
      requestAnimationFrame: (draw: (now: number) => void) => nextFrame(() => draw(performance.now()), 16),
      cancelAnimationFrame: clear,
      queueMicrotask: (run: () => void) => queueMicrotask(() => this.attempt(run)),
    };
  }

  /** Node would end the whole run at an exception that a phone reports. */
  private attempt(run: () => void): void {
    try {
      run();
    } catch (error) {
      this.onError(error);
    }
  }
}
