import type { Splash } from './types';

/** The page comes with the picture, before any script has. */
export const splash: Splash = { keep: () => undefined, hide: () => document.getElementById('splash')?.remove() };
