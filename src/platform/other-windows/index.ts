import type { OtherWindows } from './types';

/** Native apps have a single window, so there are no other windows to notify. */
export const otherWindows: OtherWindows = { notify: () => undefined, onChange: () => () => undefined };
