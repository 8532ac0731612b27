import type { OnOtpMessage } from './types';

/** Does nothing on iOS and the web. iOS suggests the OTP above the keyboard by itself. */
export const onOtpMessage: OnOtpMessage = () => () => undefined;
