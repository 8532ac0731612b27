import type { Ref } from 'react';
import { TextInput as PlatformTextInput, type TextInputProps } from 'react-native';

import { toPlainDigits } from './plain-digits';

export type TextInput = PlatformTextInput;

const DIGIT_KEYBOARDS: unknown[] = ['number-pad', 'phone-pad', 'numeric', 'decimal-pad'] satisfies TextInputProps['keyboardType'][];

/** The app's text input. With a numeric keyboard, it converts digits of other scripts to 0-9, for example the Arabic ٣ to 3. */
export function TextInput({ onChangeText, ...props }: TextInputProps & { ref?: Ref<TextInput> }) {
  const change = DIGIT_KEYBOARDS.includes(props.keyboardType) ? (text: string) => onChangeText?.(toPlainDigits(text)) : onChangeText;
  return <PlatformTextInput {...props} allowFontScaling={false} onChangeText={change} />;
}
