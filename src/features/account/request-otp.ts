import { mutationOptions, useMutation } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints, encodePathSegment } from '@/core/api-endpoints';
import { getAppid } from '@/core/app-info';
import { API_SOURCE } from '@/core/constants';
import { asNumber, asRecord, asFlag } from '@/core/records/readers';

interface OtpRequest {
  /** The national number, without a prefix. */
  mobile: string;
  /** 1 sends the OTP by WhatsApp, 0 by SMS. */
  whatsappOTP: 0 | 1;
}

export interface SentOtp {
  /** True if the customer can request another OTP by WhatsApp. */
  whatsAppOtp: boolean;
  otpLength: number;
}

const DEFAULT_OTP_LENGTH = 4;
const asSentOtp = asRecord({ data: asRecord({ whatsapp: asFlag, otp_length: asNumber }) });

export async function requestOtp({ mobile, whatsappOTP }: OtpRequest): Promise<SentOtp> {
  const { data } = await Api.post({
    baseURL: apiEndpoints.getOtpLoginUrl(),
    endpoint: `/sendOtp/appid/${encodePathSegment(getAppid())}/source/${API_SOURCE}${whatsappOTP ? '/medium/whatsapp' : ''}`,
    params: { v: '' },
    postData: { mobile },
    read: asSentOtp,
  });
  return { whatsAppOtp: Boolean(data?.whatsapp), otpLength: data?.otp_length || DEFAULT_OTP_LENGTH };
}

const requestOtpMutation = mutationOptions({ mutationFn: requestOtp });
export const useRequestOtpMutation = () => useMutation(requestOtpMutation);
