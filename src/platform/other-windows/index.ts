import type { OtherWindows } from './types';

/** A phone shows the app once. */
export const otherWindows: OtherWindows = { tell: () => undefined, onNews: () => () => undefined };
