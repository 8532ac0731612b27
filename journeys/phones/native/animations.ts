import type { Engine } from './engine';

/** Replaces the native animation threads: accepts all calls, but never runs anything. */
function makeThread(engine: Engine): object {
  const getResult = (name: string) => {
    if (name.startsWith('create')) return {};
    return name === 'getSettledUpdates' ? [] : 0;
  };
  return new Proxy({}, { get: (_, name) => (typeof name === 'string' ? () => engine.copy(getResult(name)) : undefined) });
}

export const makeAnimationThreads = (engine: Engine) => ({
  __workletsModuleProxy: makeThread(engine),
  __reanimatedModuleProxy: makeThread(engine),
});
