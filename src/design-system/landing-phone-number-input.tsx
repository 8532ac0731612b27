import type { RefObject } from 'react';
import { Pressable, StyleSheet, View, type ImageSourcePropType, type TextInputProps } from 'react-native';

import { AppStrings } from '@/core/app-strings';

import { Icon } from './icon';
import { LocalImage } from './local-image';
import { Text } from './text';
import { TextInput } from './text-input';
import { BorderRadius, FontWeights, ScreenSpacing, colors, typography } from './tokens';

export type PhoneField = TextInput;

interface LandingPhoneNumberInputProps extends TextInputProps {
  countryFlag?: ImageSourcePropType;
  borderColor?: string;
  canSwitchCountry?: boolean;
  inputRef?: RefObject<PhoneField | null>;
  onFlagPress?: () => void;
}

/** A phone number field. With `canSwitchCountry`, a tap on its flag calls `onFlagPress`. */
export function LandingPhoneNumberInput({
  countryFlag,
  borderColor = colors.line.medium,
  canSwitchCountry = false,
  inputRef,
  onFlagPress,
  ...props
}: LandingPhoneNumberInputProps) {
  return (
    <View>
      <Text style={styles.title}>{AppStrings.SignIn.PHONE_NUMBER}</Text>
      <View style={[styles.row, { borderColor }]}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={AppStrings.onBoardingChoice.CHANGE_COUNTRY}
          disabled={!canSwitchCountry}
          onPress={onFlagPress}
          style={styles.country}
          testID="switchCountry"
        >
          {countryFlag ? <LocalImage source={countryFlag} style={styles.flag} /> : null}
          {canSwitchCountry && <Icon name="chevron-down" size={16} color={colors.gray.dark} />}
        </Pressable>
        <TextInput
          ref={inputRef}
          accessibilityLabel={AppStrings.SignIn.PHONE_NUMBER}
          keyboardType="number-pad"
          placeholder={AppStrings.SignIn.ENTER_MOBILE_NO}
          placeholderTextColor={colors.gray.light}
          returnKeyLabel="Done"
          returnKeyType="done"
          {...props}
          style={styles.input}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  title: {
    ...typography.body.small,
    fontWeight: FontWeights.MEDIUM,
    marginBottom: ScreenSpacing.SMALL,
    color: colors.accent.primary,
    textTransform: 'uppercase',
  },
  row: { flexDirection: 'row', height: 48, borderWidth: 1, borderRadius: BorderRadius.LARGE },
  country: { flexDirection: 'row', alignItems: 'center', gap: ScreenSpacing.EXTRA_SMALL, minWidth: 48, paddingHorizontal: 12 },
  flag: { width: 26, height: 18 },
  input: {
    ...typography.title.semiBold,
    lineHeight: undefined,
    flex: 1,
    minWidth: 0,
    padding: 0,
    paddingRight: ScreenSpacing.DEFAULT,
    borderRadius: BorderRadius.LARGE,
    color: colors.neutral.black,
  },
});
