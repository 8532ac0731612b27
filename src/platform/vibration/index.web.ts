import type { Vibrate } from './types';

/** Some browsers don't support vibration. */
export const vibrate: Vibrate = (milliseconds) => void window.navigator.vibrate?.(milliseconds);
