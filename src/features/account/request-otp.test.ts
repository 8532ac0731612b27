import { mockServer } from '#test/mock-server';

import { requestOtp } from './request-otp';

test('an OTP is requested by SMS or WhatsApp, even before the device has an app ID', async () => {
  const server = mockServer({ app: { data: { whatsapp: 1, otp_length: 6 } }, whatsapp: { status: 'success' } });
  expect(await requestOtp({ mobile: '501234567', whatsappOTP: 0 })).toEqual({ whatsAppOtp: true, otpLength: 6 });
  expect(await requestOtp({ mobile: '501234567', whatsappOTP: 1 })).toEqual({ whatsAppOtp: false, otpLength: 4 });
  expect(server.requestsTo('')).toMatchObject([
    { path: '/xmlconnect/otplogin/sendOtp/appid//source/app', query: { v: '' }, form: { mobile: '501234567' } },
    { path: '/xmlconnect/otplogin/sendOtp/appid//source/app/medium/whatsapp' },
  ]);
});

test.each([
  ['an error', { status: 'error', message: 'Too many attempts' }, 'Too many attempts'],
  ['plain text', 'OK', 'Something went wrong'],
])('requestOtp throws if the response is %s', async (_, response, message) => {
  mockServer({ app: response });
  await expect(requestOtp({ mobile: '9876543210', whatsappOTP: 0 })).rejects.toThrow(message);
});
