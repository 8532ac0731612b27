import { removeListener, startOtpListener } from 'react-native-otp-verify';

import type { OnOtpMessage } from './types';

export const onOtpMessage: OnOtpMessage = (receive) => {
  let isWaiting = true;
  // Rejects on devices without Google Play services. On those devices, the customer types the OTP.
  startOtpListener((text) => isWaiting && receive(text)).catch(() => undefined);
  return () => {
    isWaiting = false;
    removeListener();
  };
};
