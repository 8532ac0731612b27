import type { Vibrate } from './types';

/** Not every browser can. */
export const vibrate: Vibrate = (milliseconds) => void window.navigator.vibrate?.(milliseconds);
