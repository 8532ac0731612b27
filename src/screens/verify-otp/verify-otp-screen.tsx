import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { runSignIn } from '@/components/sign-in/run-sign-in';
import { useAfterSignIn } from '@/components/sign-in/use-after-sign-in';
import { usePhoneCountry } from '@/components/sign-in/use-phone-country';
import { useRequestOtp } from '@/components/sign-in/use-request-otp';
import { AppStrings } from '@/core/app-strings';
import type { RouteParams } from '@/core/routes';
import { Button, ButtonSize, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { FormPage } from '@/design-system/form-page';
import { OTPInput } from '@/design-system/otp-input';
import { showErrorToast, showFormError } from '@/design-system/toasts';
import { getMobilePrefix, isValidOtp } from '@/features/account/contact-rules';
import { findOtp } from '@/features/account/phone-texts';
import { useVerifyOtpMutation } from '@/features/account/verify-otp';
import { onOtpMessage } from '@/platform/sms-otp';

import { ResendOtp } from './resend-otp';

const { SignIn } = AppStrings;

/** Second step of the sign-in: the customer enters the OTP. New customers continue to the registration. */
export function VerifyOTPScreen() {
  const navigation = useNavigation();
  const { params } = useRoute<RouteProp<RouteParams, 'VerifyOtp'>>();
  const { phoneNumber, whatsAppOtp = false, otpLength = 4, ...flow } = params;
  const prefix = getMobilePrefix(usePhoneCountry());
  const [enteredOtp, setEnteredOtp] = useState('');
  const requestOtp = useRequestOtp();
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

  useOtpFromSms(otpLength, (otpFromSms) => {
    // Don't overwrite an OTP that the customer is typing.
    if (enteredOtp) return;
    setEnteredOtp(otpFromSms);
    void verify(otpFromSms);
  });

  return (
    <FormPage>
      <View style={styles.heading}>
        <Text accessibilityRole="header" style={typography.heading.default}>
          {SignIn.VERIFY_YOUR_PHONE_NUMBER}
        </Text>
        <Text style={styles.subtitle}>{`${SignIn.ENTER_THE_4_DIGIT_CODE} ${prefix} ${phoneNumber}`}</Text>
      </View>
      <OTPInput
        OTPFromSMS={enteredOtp}
        OTPLength={otpLength}
        handleOTPChangeInParent={setEnteredOtp}
        onSubmitEditing={() => void verify(enteredOtp)}
      />
      <Button size={ButtonSize.LARGE} title={SignIn.LOG_IN} onPress={() => void verify(enteredOtp)} testID="login" />
      <View style={styles.resend}>
        <ResendOtp hasWhatsApp={whatsAppOtp} onResend={(medium) => void requestOtp(phoneNumber, medium)} />
      </View>
    </FormPage>
  );
}

/** Calls `onOtp` with the OTP from the SMS, if the device lets the app read it. */
function useOtpFromSms(length: number, onOtp: (otp: string) => void): void {
  const latest = useRef(onOtp);
  useEffect(() => {
    latest.current = onOtp;
  });
  useEffect(() => {
    const stop = onOtpMessage((message) => {
      const otp = findOtp(message, length);
      if (!otp) return;
      stop();
      latest.current(otp);
    });
    return stop;
  }, [length]);
}

const styles = StyleSheet.create({
  heading: { gap: ScreenSpacing.SMALL },
  subtitle: { ...typography.body.default, color: colors.gray.dark },
  resend: { gap: ScreenSpacing.SMALL },
});
