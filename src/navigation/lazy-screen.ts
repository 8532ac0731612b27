import { lazy, type ComponentType } from 'react';

/** All but the home page load on first use, so that none delays the start. */
export function lazyScreen<Module, Name extends keyof Module>(load: () => Promise<Module>, name: Name): ComponentType {
  return lazy(async () => ({ default: (await load())[name] as ComponentType }));
}
