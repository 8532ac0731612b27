import { lazy, type ComponentType } from 'react';

/** All but the home page load on first use, so that none delays the start. */
export function lazyScreen<Module, Name extends keyof Module>(load: () => Promise<Module>, name: Name): ComponentType {
  async function loadScreen(): Promise<{ default: ComponentType }> {
    try {
      return { default: (await load())[name] as ComponentType };
    } catch (error) {
      // React keeps a failure for good; the next drawing must load anew.
      Screen = lazy(loadScreen);
      throw error;
    }
  }
  let Screen = lazy(loadScreen);
  return function LazyScreen() {
    return <Screen />;
  };
}
