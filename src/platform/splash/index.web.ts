import type { Splash } from './types';

/** The splash screen is part of the HTML page, so it shows before any script has loaded. */
export const splash: Splash = { keep: () => undefined, hide: () => document.getElementById('splash')?.remove() };
