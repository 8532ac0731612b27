import { useNavigation } from '@react-navigation/native';
import type { NativeStackNavigationProp } from '@react-navigation/native-stack';
import { useEffect, useRef, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Analytics } from '@/analytics/analytics';
import { getCountryFlag } from '@/components/country-switch/country-flag';
import { SwitchCountryPopup } from '@/components/country-switch/switch-country-popup';
import { canPickNumber, pickOwnNumber } from '@/components/sign-in/pick-own-number';
import { showPhoneNumberError, useRequestOtp } from '@/components/sign-in/use-request-otp';
import { AppStrings } from '@/core/app-strings';
import { CountryCodes } from '@/core/constants';
import { to } from '@/core/result';
import type { RouteParams } from '@/core/routes';
import { staticFile } from '@/core/static-files';
import { setIsLandingLoginSkipped } from '@/core/storage';
import { Button, ButtonSize, ButtonTypes, ScreenSpacing, colors } from '@/design-system';
import { Image } from '@/design-system/image';
import { useKeyboardHeight } from '@/design-system/keyboard-height';
import { LandingPhoneNumberInput, type PhoneField } from '@/design-system/landing-phone-number-input';
import { useStatusBarColorOnFocus } from '@/design-system/status-bar-color';
import { useEffectOnce } from '@/design-system/use-effect-once';
import { getMobilePrefix, isValidPhoneNumber } from '@/features/account/contact-rules';
import { readNumber } from '@/features/account/phone-texts';
import { reportInstall } from '@/features/launch/report-install';
import { useGetOnboardingConfigAtom } from '@/state/onboarding-config';

import { SlideUpFromBottom } from './slide-up-from-bottom';
import { useCountrySwitch } from './use-country-switch';

const { landingPage } = Analytics.onboarding;

/** First screen of the onboarding variant with a map. The customer can sign in or skip to the address selection. */
export function LandingLoginScreen() {
  const navigation = useNavigation<NativeStackNavigationProp<RouteParams>>();
  const { top } = useSafeAreaInsets();
  const config = useGetOnboardingConfigAtom();
  const country = config?.country || CountryCodes.IN;
  const backgroundColor = config?.statusBarColor || colors.landing.background;
  const image = config?.landingImage || staticFile('images/mobile/home/new_landing_page.jpg');
  useStatusBarColorOnFocus(backgroundColor);

  const field = useRef<PhoneField>(null);
  const isNumberOffered = useRef(!canPickNumber);
  const [number, setNumber] = useState('');
  const [isTyping, setTyping] = useState(false);
  const [isPopupShown, setPopupShown] = useState(false);
  const isComplete = isValidPhoneNumber(number, country);
  const switchTo = useCountrySwitch(country);
  const requestOtp = useRequestOtp();

  const isKeyboardShown = useKeyboardHeight() > 0;
  useEffect(() => {
    if (!isKeyboardShown) field.current?.blur();
  }, [isKeyboardShown]);

  useEffectOnce(() => {
    landingPage.trackViewPage();
    void to(reportInstall());
  });

  async function continueWithNumber(phoneNumber: string): Promise<void> {
    if (showPhoneNumberError(phoneNumber, country)) return;
    landingPage.trackClickRequestOtp({ country });
    Keyboard.dismiss();
    const sent = await requestOtp(phoneNumber);
    // Don't open the next screen if the customer has left this one in the meantime.
    if (sent && navigation.isFocused()) navigation.navigate('VerifyOtp', { ...sent, phoneNumber, isOnboardingFlow: true });
  }

  /** Offers the phone number of the device instead of the keyboard. If the customer selects a valid number, requests an OTP. */
  async function offerOwnNumber(): Promise<void> {
    isNumberOffered.current = true;
    field.current?.blur();
    const picked = await pickOwnNumber(country, config?.phoneCountryCode || getMobilePrefix(CountryCodes.IN));
    if (!picked) return;
    setNumber(picked.number);
    if (picked.isValid) await continueWithNumber(picked.number);
  }

  function onFocus(): void {
    setTyping(true);
    if (!isNumberOffered.current) void offerOwnNumber();
    landingPage.trackClickPhoneInput();
  }

  function skip(): void {
    setIsLandingLoginSkipped();
    navigation.replace('SelectAddressScreen');
    landingPage.trackClickSkipLogin();
  }

  return (
    <View style={[styles.screen, { backgroundColor, paddingTop: top }]} onTouchEnd={isKeyboardShown ? Keyboard.dismiss : undefined}>
      <Image source={{ uri: image }} contentFit="contain" style={styles.image} />
      <View style={[styles.skip, { top: top + ScreenSpacing.SMALL }]}>
        <Button
          size={ButtonSize.SMALL}
          type={ButtonTypes.OUTLINE}
          accentColor={colors.neutral.black}
          title={AppStrings.landing.SKIP}
          containerStyle={styles.pill}
          onPress={skip}
          testID="skip"
        />
      </View>
      <SlideUpFromBottom>
        <LandingPhoneNumberInput
          inputRef={field}
          borderColor={isTyping ? colors.accent.primary : undefined}
          countryFlag={getCountryFlag(country)}
          canSwitchCountry={Boolean(config?.canSwitchCountry)}
          onFlagPress={() => setPopupShown(true)}
          value={number}
          onChangeText={(text) => setNumber(readNumber(text, country))}
          onFocus={onFocus}
          onBlur={() => setTyping(false)}
          onSubmitEditing={() => void continueWithNumber(number)}
          testID="phoneNumber"
        />
        <Button
          size={ButtonSize.LARGE}
          title={AppStrings.SignIn.CONTINUE}
          accentColor={isComplete ? colors.accent.primary : colors.line.light}
          titleStyle={{ color: isComplete ? colors.neutral.white : colors.gray.medium }}
          onPress={() => void continueWithNumber(number)}
          testID="login"
        />
        <SwitchCountryPopup
          visible={isPopupShown}
          onClose={() => setPopupShown(false)}
          countries={config?.countries ?? []}
          selectedCountryCode={country}
          onCountryPress={(selected) => void switchTo(selected)}
          containerStyle={styles.countries}
        />
      </SlideUpFromBottom>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden' },
  image: { width: '100%', aspectRatio: 0.5 },
  skip: { position: 'absolute', right: ScreenSpacing.DEFAULT },
  pill: { borderRadius: 15, paddingHorizontal: ScreenSpacing.DEFAULT, backgroundColor: colors.landing.pill },
  countries: { left: ScreenSpacing.DEFAULT, bottom: 148 },
});
