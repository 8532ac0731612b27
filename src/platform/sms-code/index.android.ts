import { removeListener, startOtpListener } from 'react-native-otp-verify';

import type { OnCodeMessage } from './types';

export const onCodeMessage: OnCodeMessage = (receive) => {
  let isWaiting = true;
  // Rejects on devices without Google Play services. On those devices, the customer types the code.
  startOtpListener((text) => isWaiting && receive(text)).catch(() => undefined);
  return () => {
    isWaiting = false;
    removeListener();
  };
};
