import { asFilledDigits, asRecord } from '@/core/records/readers';

/** The code that the rider asks for at the door, and the words beside it. */
export interface DeliveryOtpInfo {
  title: string;
  subtitle: string;
  otp: string;
}
export const asDeliveryOtp = asRecord<DeliveryOtpInfo>({ title: asFilledDigits, subtitle: asFilledDigits, otp: asFilledDigits });
