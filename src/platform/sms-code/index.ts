import type { OnCodeMessage } from './types';

/** Does nothing: iOS suggests the code above the keyboard by itself, and browsers can't read text messages. */
export const onCodeMessage: OnCodeMessage = () => () => undefined;
