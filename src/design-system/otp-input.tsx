import { useRef, useState } from 'react';
import { StyleSheet, View, type TextInputProps } from 'react-native';

import { AppStrings } from '@/core/app-strings';

import { enterInBox } from './otp-boxes';
import { toPlainDigits } from './plain-digits';
import { TextInput } from './text-input';
import { FontWeights, ScreenSpacing, colors, typography } from './tokens';
import { useAutoFocus } from './use-auto-focus';

interface OTPInputProps extends TextInputProps {
  /** Code from a text message. It fills the boxes if they are empty. */
  OTPFromSMS?: string;
  handleOTPChangeInParent: (code: string) => void;
  OTPLength?: number;
}

/** Input for an OTP, with one box for each digit. */
export function OTPInput({ OTPFromSMS = '', handleOTPChangeInParent, OTPLength = 4, ...props }: OTPInputProps) {
  const [boxes, setBoxes] = useState<string[]>(() => Array.from({ length: OTPLength }, (_, index) => OTPFromSMS[index] ?? ''));
  if (OTPFromSMS.length === OTPLength && !boxes.some(Boolean)) setBoxes([...OTPFromSMS]);
  const [typedIn, setTypedIn] = useState(-1);
  const fields = useRef<(TextInput | null)[]>([]);
  const firstField = useRef({ focus: () => fields.current[0]?.focus() });
  useAutoFocus(firstField, !OTPFromSMS);

  function onChangeText(index: number, text: string): void {
    const entered = enterInBox(boxes, index, text);
    if (!entered) {
      if (boxes.every(Boolean)) fields.current.at(-1)?.blur();
      return;
    }
    setBoxes(entered.boxes);
    handleOTPChangeInParent(entered.boxes.join(''));
    fields.current[entered.focus]?.focus();
  }

  function onKeyPress(index: number, key: string): void {
    if (key === 'Backspace' && !boxes[index]) fields.current[index - 1]?.focus();
    if (/^\d$/.test(key) && boxes[index]) fields.current[index + 1]?.focus();
  }

  return (
    <View style={styles.row} testID="otpInputContainer">
      {boxes.map((digit, index) => (
        <TextInput
          // The boxes differ only in their position.
          key={index}
          ref={(field) => {
            fields.current[index] = field;
          }}
          accessibilityLabel={`${AppStrings.SignIn.DIGIT} ${index + 1}`}
          autoComplete="one-time-code"
          keyboardType="number-pad"
          // Lets the customer paste a new code over a rejected one.
          selectTextOnFocus={boxes.every(Boolean)}
          {...props}
          value={digit}
          onChangeText={(text) => onChangeText(index, text)}
          onFocus={() => setTypedIn(index)}
          onBlur={() => setTypedIn(-1)}
          onKeyPress={({ nativeEvent }) => onKeyPress(index, toPlainDigits(nativeEvent.key))}
          style={[styles.box, (Boolean(digit) || typedIn === index) && styles.marked]}
          testID={`otpInput${index}`}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'space-evenly', gap: ScreenSpacing.SMALL },
  box: {
    ...typography.heading.default,
    lineHeight: undefined,
    fontWeight: FontWeights.BOLD,
    flexShrink: 1,
    width: 48,
    // In a browser, the boxes only shrink if their minimum width is 0.
    minWidth: 0,
    height: 48,
    padding: 0,
    borderBottomWidth: 2,
    borderBottomColor: colors.line.medium,
    textAlign: 'center',
    color: colors.neutral.black,
  },
  marked: { borderBottomColor: colors.accent.primary },
});
