import type { ComponentType } from 'react';

import { lazyComponent } from '@/design-system/lazy-component';

/** All but the home page load on first use, so that none delays the start. */
export const lazyScreen = <Module, Name extends keyof Module>(load: () => Promise<Module>, name: Name): ComponentType =>
  lazyComponent(async () => (await load())[name] as ComponentType);
