import type { ComponentType } from 'react';

import { DelayedSpinner } from '@/design-system/delayed-spinner';
import { lazyComponent } from '@/design-system/lazy-component';

/**
 * Returns a screen whose code loads when the screen first opens, so that the app starts faster. Browsers have to download the
 * code. On a slow connection, a spinner shows until it arrives.
 */
export function lazyScreen<Module, Name extends keyof Module>(load: () => Promise<Module>, name: Name): ComponentType {
  const Screen = lazyComponent(async () => (await load())[name] as ComponentType);
  return () => <Screen placeholder={<DelayedSpinner />} />;
}
