import { useNavigation, useRoute, type RouteProp } from '@react-navigation/native';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { getCountryFlag } from '@/components/country-switch/country-flag';
import { runSignIn } from '@/components/sign-in/run-sign-in';
import { SignInTitle } from '@/components/sign-in/sign-in-title';
import { useAfterSignIn } from '@/components/sign-in/use-after-sign-in';
import { usePhoneCountry } from '@/components/sign-in/use-phone-country';
import { AppStrings } from '@/core/app-strings';
import type { RouteParams } from '@/core/routes';
import { Button, ButtonSize, InputField, InputTypes, ScreenSpacing, Text, colors, typography } from '@/design-system';
import { FormPage } from '@/design-system/form-page';
import { showErrorToast, showFormError } from '@/design-system/toasts';
import { getMobilePrefix } from '@/features/account/contact-rules';
import { getRegistrationError, useRegisterMutation } from '@/features/account/register';
import { useIsBuddyReferralEnabled, useIsEmailMandatory } from '@/state/app-init';

import { TermsAndConditionPopup } from './terms-and-condition-popup';

const { register: texts } = AppStrings;

/** Creates an account for a phone number that has none yet. */
export function RegisterScreen() {
  const navigation = useNavigation();
  const { params } = useRoute<RouteProp<RouteParams, 'SignUp'>>();
  const { phoneNumber, otp, ...flow } = params;
  const { from, isOnboardingFlow = false, isNonServiceableFlow = false } = flow;
  const country = usePhoneCountry();
  const isEmailMandatory = useIsEmailMandatory();
  const hasBuddyCode = useIsBuddyReferralEnabled();
  const [name, setName] = useState('');
  const [email, setEmail] = useState('');
  const [buddyCode, setBuddyCode] = useState('');
  const [areTermsShown, setTermsShown] = useState(false);
  const { mutateAsync: register } = useRegisterMutation({ isOnboardingFlow });
  const openNextScreen = useAfterSignIn(flow);

  async function onRegister(): Promise<void> {
    const formError = getRegistrationError({ name, email }, isEmailMandatory);
    if (showFormError(formError)) return;
    const error = await runSignIn(async (onErrorResponse) => {
      await register({ name, email, buddyCode, mobile: phoneNumber, otp, onErrorResponse });
      // Don't continue if the customer has left this screen in the meantime.
      if (navigation.isFocused()) await openNextScreen({ isNewCustomer: true });
    });
    if (error) showErrorToast({ error });
  }

  return (
    <FormPage>
      <View style={styles.heading}>
        <SignInTitle first={texts.CREATE} second={texts.ACCOUNT} />
        <Text style={styles.subtitle}>{texts.ENTER_YOUR_NAME_AND_EMAIL_TO_SIGN_UP}</Text>
      </View>
      <InputField
        type={InputTypes.FORM}
        label={texts.NAME}
        placeholder={texts.NAME}
        autoComplete="name"
        value={name}
        onChangeText={setName}
        testID="name"
      />
      <InputField
        type={InputTypes.FORM}
        label={texts.EMAIL}
        placeholder={texts.EMAIL}
        autoComplete="email"
        autoCapitalize="none"
        keyboardType="email-address"
        value={email}
        onChangeText={setEmail}
        testID="emailAddress"
      />
      <InputField
        type={InputTypes.PHONE_NUMBER}
        label={texts.PHONE_NUMBER}
        placeholder={texts.PHONE_NUMBER}
        countryFlag={getCountryFlag(country)}
        mobilePrefix={getMobilePrefix(country)}
        value={phoneNumber}
        editable={false}
        testID="phoneNumber"
      />
      {hasBuddyCode && (
        <InputField
          type={InputTypes.FORM}
          label={texts.BUDDY_CODE}
          placeholder={texts.HAVE_A_BUDDY_CODE}
          value={buddyCode}
          onChangeText={(text) => setBuddyCode(text.trim())}
          testID="buddyCode"
        />
      )}
      <Button size={ButtonSize.LARGE} title={texts.REGISTER} onPress={() => void onRegister()} testID="registerButton" />

      <View style={styles.line}>
        <Text style={styles.note}>{texts.BY_CLICKING_THE_REGISTER_BUTTON}</Text>
        <TextLink
          text={texts.T_AND_C_KELVARO}
          color={colors.accent.secondary}
          onPress={() => setTermsShown(true)}
          testID="termsAndCondition"
        />
      </View>
      <View style={[styles.line, styles.row]}>
        <Text style={styles.note}>{texts.ALREADY_HAVE_AN_ACCOUNT}</Text>
        <TextLink
          text={texts.LOGIN}
          color={colors.accent.primary}
          onPress={() => navigation.navigate('SignIn', isOnboardingFlow || isNonServiceableFlow ? flow : { from })}
          testID="goToSignIn"
        />
      </View>
      <TermsAndConditionPopup visible={areTermsShown} onClose={() => setTermsShown(false)} />
    </FormPage>
  );
}

interface TextLinkProps {
  text: string;
  color: string;
  onPress: () => void;
  testID: string;
}

const TextLink = ({ text, color, ...press }: TextLinkProps) => (
  <Pressable accessibilityRole="link" hitSlop={12} {...press}>
    <Text style={[styles.link, { color }]}>{text}</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  heading: { gap: ScreenSpacing.SMALL },
  subtitle: { ...typography.body.default, color: colors.gray.dark },
  line: { alignItems: 'center', justifyContent: 'center' },
  row: { flexDirection: 'row' },
  note: { ...typography.body.small, color: colors.gray.dark, textAlign: 'center' },
  link: { ...typography.subtitle.default, textAlign: 'center' },
});
