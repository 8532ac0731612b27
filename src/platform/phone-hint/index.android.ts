import { requestHint } from 'react-native-otp-verify';

import type { PickPhoneNumber } from './types';

export const pickPhoneNumber: PickPhoneNumber = requestHint;
