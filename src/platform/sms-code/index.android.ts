import { removeListener, startOtpListener } from 'react-native-otp-verify';

import type { OnCodeMessage } from './types';

export const onCodeMessage: OnCodeMessage = (receive) => {
  let isWaiting = true;
  // Without the store's services no message comes: the code is typed.
  startOtpListener((text) => isWaiting && receive(text)).catch(() => undefined);
  return () => {
    isWaiting = false;
    removeListener();
  };
};
