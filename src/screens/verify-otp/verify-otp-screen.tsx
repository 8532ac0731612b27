import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { runSignIn } from '@/components/sign-in/run-sign-in';
import { useAfterSignIn } from '@/components/sign-in/use-after-sign-in';
import { usePhoneCountry } from '@/components/sign-in/use-phone-country';
import { useSendCode } from '@/components/sign-in/use-send-code';
import { AppStrings } from '@/core/app-strings';
import type { RouteParams } from '@/core/routes';
import { Button, ButtonSize, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { FormPage } from '@/design-system/form-page';
import { OTPInput } from '@/design-system/otp-input';
import { showErrorToast, showFormError } from '@/design-system/toasts';
import { getMobilePrefix, isValidOtp } from '@/features/account/contact-rules';
import { findCode } from '@/features/account/phone-texts';
import { useVerifyOtpMutation } from '@/features/account/verify-otp';
import { onCodeMessage } from '@/platform/sms-code';

import { ResendCode } from './resend-code';

const { SignIn } = AppStrings;

/** Second step of the sign-in: the customer enters the code. New customers continue to the registration. */
export function VerifyOTPScreen() {
  const navigation = useNavigation();
  const { params } = useRoute<RouteProp<RouteParams, 'VerifyOtp'>>();
  const { phoneNumber, whatsAppOtp = false, otpLength = 4, ...flow } = params;
  const prefix = getMobilePrefix(usePhoneCountry());
  const [code, setCode] = useState('');
  const sendCode = useSendCode();
  const { mutateAsync: verifyOtp } = useVerifyOtpMutation({
    ignoreAppCodeCookie: Boolean(flow.isOnboardingFlow || flow.isNonServiceableFlow),
  });
  const openNextScreen = useAfterSignIn(flow);

  async function verify(otp: string): Promise<void> {
    if (showFormError(isValidOtp(otp) ? undefined : SignIn.PLEASE_TYPE_VALID_OTP)) return;
    Keyboard.dismiss();
    const error = await runSignIn(async (onErrorResponse) => {
      const response = await verifyOtp({ mobile: phoneNumber, otp, onErrorResponse });
      // Don't continue if the customer has left this screen in the meantime.
      if (!navigation.isFocused()) return;
      if (response.continue_to_register) navigation.navigate('SignUp', { ...flow, phoneNumber, otp });
      else await openNextScreen({ isNewCustomer: false });
    });
    if (error) showErrorToast({ error });
  }

  useCodeFromSms(otpLength, (codeFromSms) => {
    // Don't overwrite a code that the customer is typing.
    if (code) return;
    setCode(codeFromSms);
    void verify(codeFromSms);
  });

  return (
    <FormPage>
      <View style={styles.heading}>
        <Text accessibilityRole="header" style={typography.heading.default}>
          {SignIn.VERIFY_YOUR_PHONE_NUMBER}
        </Text>
        <Text style={styles.subtitle}>{`${SignIn.ENTER_THE_4_DIGIT_CODE} ${prefix} ${phoneNumber}`}</Text>
      </View>
      <OTPInput OTPFromSMS={code} OTPLength={otpLength} handleOTPChangeInParent={setCode} onSubmitEditing={() => void verify(code)} />
      <Button size={ButtonSize.LARGE} title={SignIn.LOG_IN} onPress={() => void verify(code)} testID="login" />
      <View style={styles.resend}>
        <ResendCode hasWhatsApp={whatsAppOtp} onResend={(medium) => void sendCode(phoneNumber, medium)} />
      </View>
    </FormPage>
  );
}

/** Calls `onCode` with the code from the SMS, if the device lets the app read it. */
function useCodeFromSms(length: number, onCode: (code: string) => void): void {
  const latest = useRef(onCode);
  useEffect(() => {
    latest.current = onCode;
  });
  useEffect(() => {
    const stop = onCodeMessage((message) => {
      const code = findCode(message, length);
      if (!code) return;
      stop();
      latest.current(code);
    });
    return stop;
  }, [length]);
}

const styles = StyleSheet.create({
  heading: { gap: ScreenSpacing.SMALL },
  subtitle: { ...typography.body.default, color: colors.gray.dark },
  resend: { gap: ScreenSpacing.SMALL },
});
