/*
 * Combines a text input with the shared field frame and, for passwords, a button that reveals the
 * text. A tap on the frame or on the input runs the same handler, which focuses the input and then
 * informs the parent. The input's text isn't stored here; value and change handlers pass through
 * to it in `props`.
 */
import { useRef, useState } from 'react';
import { Pressable, StyleSheet, type GestureResponderEvent, type TextInputProps } from 'react-native';

import { FieldFrame, fieldTextStyles } from './field-frame';
import { Icon } from './icon';
import { IconSizes } from './icon-names';
import { getSpaceKeyProps } from './space-key';
import { TextInput } from './text-input';
import { colors } from './tokens';
import { useAutoFocus } from './use-auto-focus';

/**
 * Derived from the prop's own signature, so it follows the type that React Native declares.
 */
type SubmitEvent = Parameters<NonNullable<TextInputProps['onSubmitEditing']>>[0];

export interface FormInputProps extends Omit<TextInputProps, 'onPress'> {
  label?: string;
  isPassword?: boolean;
  accentColor?: string;
  /** Also called for a field that is not editable, so that it can open a picker. */
  onPress?(event: GestureResponderEvent | SubmitEvent): void;
  keyboardAutoFocus?: boolean;
}

/**
 * `{...props}` comes last on the input, so a caller can override its defaults, such as the test
 * ID. A caller's own `onSubmitEditing` also replaces the one that opens a picker.
 */
export function FormInput({
  label = '',
  placeholder = '',
  isPassword = false,
  accentColor = colors.accent.primary,
  onPress,
  keyboardAutoFocus,
  ...props
}: FormInputProps) {
  const field = useRef<TextInput>(null);
  // A password starts hidden. For other fields this state has no effect, because the toggle isn't
  // shown and `secureTextEntry` stays false.
  const [isPasswordShown, setPasswordShown] = useState(false);
  useAutoFocus(field, keyboardAutoFocus);

  // Focuses first, so the input is already asked to take the focus when the parent's handler runs.
  const press = (event: GestureResponderEvent) => {
    field.current?.focus();
    onPress?.(event);
  };
  const togglePassword = () => setPasswordShown(!isPasswordShown);
  // Sits inside the frame's `Pressable` but handles its own taps, so revealing the password
  // doesn't also trigger `press`. The icon shows what the next tap does: a crossed-out eye while
  // the password is visible.
  const toggle = (
    <Pressable
      accessibilityRole="switch"
      accessibilityLabel="Show password"
      aria-checked={isPasswordShown}
      hitSlop={14}
      onPress={togglePassword}
      {...getSpaceKeyProps(togglePassword)}
      style={styles.toggle}
      testID="showPassword"
    >
      <Icon name={isPasswordShown ? 'eye-off-outline' : 'eye-outline'} size={IconSizes.MEDIUM} color={accentColor} />
    </Pressable>
  );
  return (
    <FieldFrame label={label} accentColor={accentColor} onPress={press} accessory={isPassword && toggle}>
      <TextInput
        ref={field}
        accessibilityLabel={label || placeholder}
        // On tap, not on touch: a customer who scrolls the form touches its fields, too.
        onPress={press}
        // Lets the Enter key open the picker of a field that is not editable.
        onSubmitEditing={props.editable === false ? onPress : undefined}
        placeholder={placeholder}
        placeholderTextColor={colors.gray.light}
        secureTextEntry={isPassword && !isPasswordShown}
        style={fieldTextStyles.input}
        testID="textInput"
        {...props}
      />
    </FieldFrame>
  );
}

const styles = StyleSheet.create({ toggle: { paddingLeft: 8 } });
