import type { Splash } from './types';

/** The page stays white until the app draws. */
export const splash: Splash = { keep: () => undefined, hide: () => undefined };
