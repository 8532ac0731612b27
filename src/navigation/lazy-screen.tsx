import { lazy, type ComponentType } from 'react';

/** React keeps a failed load for good; these put a new one in its place. */
const renewals = new Set<() => void>();

/** The next drawing of screens that could not be loaded loads them anew. */
export function renewFailedScreens(): void {
  for (const renew of renewals) renew();
  renewals.clear();
}

/** All but the home page load on first use, so that none delays the start. */
export function lazyScreen<Module, Name extends keyof Module>(load: () => Promise<Module>, name: Name): ComponentType {
  const begin = () =>
    lazy(async () => {
      try {
        return { default: (await load())[name] as ComponentType };
      } catch (error) {
        renewals.add(() => {
          Screen = begin();
        });
        throw error;
      }
    });
  let Screen = begin();
  return function LazyScreen() {
    return <Screen />;
  };
}
