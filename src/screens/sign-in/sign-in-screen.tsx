import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { getCountryFlag } from '@/components/country-switch/country-flag';
import { canPickNumber, pickOwnNumber } from '@/components/sign-in/pick-own-number';
import { SignInTitle } from '@/components/sign-in/sign-in-title';
import { useAuthNavigation } from '@/components/sign-in/use-auth-navigation';
import { showPhoneNumberError, useRequestOtp } from '@/components/sign-in/use-request-otp';
import { AppStrings } from '@/core/app-strings';
import type { RouteParams } from '@/core/routes';
import { Button, ButtonSize, InputField, InputTypes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { FormPage } from '@/design-system/form-page';
import { useEffectOnce } from '@/design-system/use-effect-once';
import { getMobilePrefix } from '@/features/account/contact-rules';
import { readNumber } from '@/features/account/phone-texts';
import { useCountryForAddressSelection } from '@/state/addresses';
import { useAppData } from '@/state/app-init';

const { SignIn } = AppStrings;

/** First step of the sign-in: the customer enters the phone number. */
export function SignInScreen() {
  const navigation = useNavigation();
  const { params } = useRoute<RouteProp<RouteParams, 'SignIn'>>();
  const { clearReturnRoute } = useAuthNavigation();
  const country = useCountryForAddressSelection();
  const isHintOff = Boolean(useAppData('disable_auto_fetch_phone_number'));
  const [number, setNumber] = useState('');
  const requestOtp = useRequestOtp();

  async function continueWithNumber(phoneNumber: string): Promise<void> {
    if (showPhoneNumberError(phoneNumber, country)) return;
    const sent = await requestOtp(phoneNumber);
    // Don't open the next screen if the customer has left this one in the meantime.
    if (sent && navigation.isFocused()) navigation.navigate('VerifyOtp', { ...params, ...sent, phoneNumber });
  }

  useEffectOnce(() => {
    if (isHintOff) return;
    void pickOwnNumber(country).then((picked) => {
      if (!picked) return;
      setNumber(picked.number);
      if (picked.isValid) void continueWithNumber(picked.number);
    });
  });
  // Clear the return route on unmount. This screen stays mounted below the other sign-in screens, so it unmounts only when the
  // sign-in is complete or cancelled.
  useEffect(() => clearReturnRoute, [clearReturnRoute]);

  return (
    <FormPage>
      <View style={styles.heading}>
        {params?.shouldCheckout ? (
          <SignInTitle first={SignIn.ALMOST} second={SignIn.THERE} />
        ) : (
          <SignInTitle first={SignIn.GET} second={SignIn.STARTED} />
        )}
        <Text style={styles.subtitle}>{` ${SignIn.ENTER_YOUR_PHONE_NUMBER}`}</Text>
      </View>
      <InputField
        type={InputTypes.PHONE_NUMBER}
        label={SignIn.PHONE_NUMBER}
        countryFlag={getCountryFlag(country)}
        mobilePrefix={getMobilePrefix(country)}
        placeholder={SignIn.ENTER_MOBILE_NO}
        value={number}
        onChangeText={(text) => setNumber(readNumber(text, country))}
        onSubmitEditing={() => void continueWithNumber(number)}
        keyboardAutoFocus={!canPickNumber}
        testID="phoneNumber"
      />
      <Button size={ButtonSize.LARGE} title={SignIn.CONTINUE} onPress={() => void continueWithNumber(number)} testID="login" />
    </FormPage>
  );
}

const styles = StyleSheet.create({
  heading: { gap: ScreenSpacing.SMALL },
  subtitle: { ...typography.body.default, color: colors.gray.dark },
});
