import { useRef } from 'react';
import { Platform, StyleSheet, View, type ImageSourcePropType, type TextInputProps } from 'react-native';

import { FieldFrame, fieldTextStyles } from './field-frame';
import { LocalImage } from './local-image';
import { Text } from './text';
import { TextInput } from './text-input';
import { FontWeights, colors, typography } from './tokens';
import { useAutoFocus } from './use-auto-focus';

// On the web, a placeholder without a colour looks like typed text.
const placeholderColor = Platform.OS === 'web' ? colors.gray.light : undefined;

export interface PhoneNumberInputFieldProps extends TextInputProps {
  label?: string;
  mobilePrefix?: string;
  countryFlag?: ImageSourcePropType;
  accentColor?: string;
  keyboardAutoFocus?: boolean;
}

export function PhoneNumberInputField({
  label = '',
  placeholder = '',
  mobilePrefix = '',
  countryFlag,
  accentColor = colors.accent.primary,
  keyboardAutoFocus,
  ...props
}: PhoneNumberInputFieldProps) {
  const field = useRef<TextInput>(null);
  useAutoFocus(field, keyboardAutoFocus);
  return (
    <FieldFrame label={label} accentColor={accentColor} onPress={() => field.current?.focus()}>
      <View style={styles.row}>
        <View style={styles.country}>
          {countryFlag ? <LocalImage source={countryFlag} style={styles.flag} /> : null}
          {mobilePrefix ? <Text style={[styles.prefix, { color: accentColor }]}>{mobilePrefix}</Text> : null}
        </View>
        <TextInput
          ref={field}
          accessibilityLabel={label || placeholder}
          keyboardType="number-pad"
          placeholder={placeholder}
          placeholderTextColor={placeholderColor}
          style={[fieldTextStyles.input, styles.input]}
          testID="textInput"
          {...props}
        />
      </View>
    </FieldFrame>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  country: { flexDirection: 'row', alignItems: 'center', paddingTop: 8 },
  flag: { width: 26, height: 18 },
  prefix: { ...typography.body.default, fontWeight: FontWeights.REGULAR, marginLeft: 16, marginRight: 8 },
  // Browsers give inputs a minimum width. With large text, the field would not fit on the screen.
  input: { flex: 1, minWidth: 0 },
});
