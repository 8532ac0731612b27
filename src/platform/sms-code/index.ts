import type { OnCodeMessage } from './types';

/** Does nothing on iOS and the web. iOS suggests the code above the keyboard by itself. */
export const onCodeMessage: OnCodeMessage = () => () => undefined;
