import vm from 'node:vm';

import missing from '../../../scripts/lint/missing-in-hermes.json';

/**
 * Newer versions of Node have these methods, Hermes doesn't. Lint can't check them,
 * because arrays have methods with most of these names.
 */
const ITERATOR_METHODS = ['drop', 'every', 'filter', 'find', 'flatMap', 'forEach', 'map', 'reduce', 'some', 'take', 'toArray'].map(
  (name) => `Iterator.prototype.${name}`,
);
const MISSING_BUILT_INS = [
  ...missing,
  ...ITERATOR_METHODS,
  'Iterator',
  'SharedArrayBuffer',
  'Atomics',
  'WebAssembly',
  'FinalizationRegistry',
];

/** Without `hasPromise`, React Native installs its own Promise, which hides unhandled rejections. */
const HERMES_INTERNAL = { hasPromise: () => true, enablePromiseRejectionTracker: () => undefined, getRuntimeProperties: () => ({}) };

export type Global = Record<string, unknown>;

/** Runs JavaScript in a separate VM context, without the built-ins that Hermes lacks. */
export class Engine {
  private readonly context = vm.createContext({});
  readonly global = vm.runInContext('globalThis', this.context) as Global;
  private readonly parse = vm.runInContext('JSON.parse', this.context) as typeof JSON.parse;
  private readonly Promise = vm.runInContext('Promise', this.context) as PromiseConstructor;
  /** `instanceof Error` in the app only recognises errors of its own VM context. */
  readonly Error = vm.runInContext('Error', this.context) as ErrorConstructor;
  private readonly Object = vm.runInContext('Object', this.context) as ObjectConstructor;
  private readonly timers = new Map<number, NodeJS.Timeout>();
  private hasStopped = false;

  constructor(private readonly onError: (error: unknown) => void) {
    for (const path of MISSING_BUILT_INS) {
      const names = path.split('.');
      const name = names.pop() ?? '';
      const owner = names.reduce<Global | undefined>((parent, each) => parent?.[each] as Global | undefined, this.global);
      if (owner) delete owner[name];
    }
    Object.assign(
      this.global,
      { global: this.global, HermesInternal: HERMES_INTERNAL, atob, btoa, TextEncoder, nativePerformanceNow: () => performance.now() },
      this.createTimers(),
    );
  }

  run(code: vm.Script): void {
    code.runInContext(this.context);
  }

  /**
   * Copies a value from outside into the app's VM context, as JSON. The app would not recognise
   * objects of another context as plain objects.
   */
  copy<Value>(value: Value): Value {
    return value !== null && typeof value === 'object' && !(value instanceof this.Object)
      ? (this.parse(JSON.stringify(value)) as Value)
      : value;
  }

  /** Returns a promise of the app's VM context, with the result of `work`. */
  createPromise(work: () => unknown): Promise<unknown> {
    return new this.Promise((resolve, reject) => {
      Promise.resolve()
        .then(work)
        .then(
          (value) => resolve(this.copy(value ?? null)),
          (error: Error) => reject(new this.Error(error.message)),
        );
    });
  }

  /** Stops all timers and starts no new ones, so that the app doesn't keep running after the test. */
  stop(): void {
    this.hasStopped = true;
    for (const timer of this.timers.values()) clearTimeout(timer);
  }

  private createTimers(): Global {
    const createTimer =
      (startTimer: typeof setTimeout | typeof setInterval) =>
      (run: (...args: unknown[]) => void, ms?: number, ...args: unknown[]) => {
        if (this.hasStopped) return 0;
        const timer = startTimer(() => this.runAndReport(() => run(...args)), ms);
        this.timers.set(+timer, timer);
        return +timer;
      };
    const clear = (id: number) => {
      clearTimeout(this.timers.get(id));
      this.timers.delete(id);
    };
    const requestFrame = createTimer(setTimeout);
    return {
      setTimeout: createTimer(setTimeout),
      setInterval: createTimer(setInterval),
      clearTimeout: clear,
      clearInterval: clear,
      requestAnimationFrame: (callback: (now: number) => void) => requestFrame(() => callback(performance.now()), 16),
      cancelAnimationFrame: clear,
      queueMicrotask: (run: () => void) => queueMicrotask(() => this.runAndReport(run)),
    };
  }

  /** Runs a callback of the app and reports its exceptions, as a device does. */
  private runAndReport(run: () => void): void {
    try {
      run();
    } catch (error) {
      this.onError(error);
    }
  }
}
