import type { OnCodeMessage } from './types';

/** iPhones offer a code above the keyboard by themselves; a browser gets no messages. */
export const onCodeMessage: OnCodeMessage = () => () => undefined;
