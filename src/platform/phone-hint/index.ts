import type { PickPhoneNumber } from './types';

export const pickPhoneNumber: PickPhoneNumber = undefined;
