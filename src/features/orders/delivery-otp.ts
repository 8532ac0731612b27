import { asStringifiedOrEmpty, asRecord, type Reader } from '@/core/records/readers';

/** The OTP that the rider asks for at the door, and the texts next to it. */
export interface DeliveryOtpInfo {
  title: string;
  subtitle: string;
  otp: string;
}
const asInfo = asRecord<DeliveryOtpInfo>({ title: asStringifiedOrEmpty, subtitle: asStringifiedOrEmpty, otp: asStringifiedOrEmpty });
export const asDeliveryOtp: Reader<DeliveryOtpInfo> = (value) => {
  const info = asInfo(value);
  return info?.otp ? info : undefined;
};
