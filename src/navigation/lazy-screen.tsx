import type { ComponentType } from 'react';

import { lateComponent } from '@/design-system/late-component';

/** All but the home page load on first use, so that none delays the start. */
export const lazyScreen = <Module, Name extends keyof Module>(load: () => Promise<Module>, name: Name): ComponentType =>
  lateComponent(async () => (await load())[name] as ComponentType);
