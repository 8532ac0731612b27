import { useRef, useState } from 'react';
import { Platform, Pressable, StyleSheet, View, type GestureResponderEvent, type TextInputProps } from 'react-native';

import { Icon } from './icon';
import { IconSizes } from './icon-names';
import { SheetTextInput } from './sheet-text-input';
import { Spinner } from './spinner';
import { TextInput } from './text-input';
import { BorderRadius, ScreenSpacing, colors, typography } from './tokens';
import { useAutoFocus } from './use-auto-focus';

export interface SearchInputFieldProps extends Omit<TextInputProps, 'onPress'> {
  icon?: string;
  iconColor?: string;
  /** Called after a tap on the clear button. A screen that controls `value` has to clear `value` here. */
  onSearchClear?: () => void;
  onPress?: (event: GestureResponderEvent) => void;
  isLoading?: boolean;
  /** Set this inside a bottom sheet, so that the sheet moves with the keyboard. */
  isBottomSheet?: boolean;
  keyboardAutoFocus?: boolean;
}

export function SearchInputField({
  placeholder,
  onChangeText,
  icon = 'search',
  iconColor = colors.gray.medium,
  onSearchClear,
  onPress,
  isLoading = false,
  value,
  isBottomSheet = false,
  keyboardAutoFocus,
  ...props
}: SearchInputFieldProps) {
  const field = useRef<TextInput>(null);
  const [typed, setTyped] = useState(value ?? '');
  useAutoFocus(field, keyboardAutoFocus);

  const settings: TextInputProps = {
    accessibilityLabel: placeholder,
    placeholder,
    placeholderTextColor: colors.gray.light,
    style: styles.input,
    onChangeText: (text) => {
      setTyped(text);
      onChangeText?.(text);
    },
    ...props,
    value: value || typed,
  };
  return (
    <View
      // Called for each touch or click that starts anywhere in the box, whichever child handles it.
      onStartShouldSetResponderCapture={(event) => {
        field.current?.focus();
        onPress?.(event);
        return false;
      }}
      // On the web, a click beside the text removes the focus again, so focus the field after the click as well.
      {...(Platform.OS === 'web' && { onClick: () => field.current?.focus() })}
      style={styles.box}
    >
      <Icon name={icon} size={IconSizes.MEDIUM} color={iconColor} />
      {isBottomSheet ? <SheetTextInput {...settings} ref={field} /> : <TextInput {...settings} ref={field} />}
      <View style={styles.end}>
        {isLoading && <Spinner size="small" />}
        {value || typed ? (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="Clear"
            hitSlop={11}
            onPress={() => {
              setTyped('');
              field.current?.focus();
              onSearchClear?.();
            }}
            testID="clearSearch"
          >
            <Icon name="close-outline" size={22} color={iconColor} />
          </Pressable>
        ) : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    width: '100%',
    height: 42,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: ScreenSpacing.DEFAULT,
    borderRadius: BorderRadius.LARGE,
    backgroundColor: colors.background.light,
  },
  input: {
    ...typography.body.default,
    lineHeight: 14,
    flexShrink: 1,
    width: '80%',
    paddingLeft: 16,
    color: colors.neutral.black,
  },
  end: { marginLeft: 'auto', paddingLeft: 8, flexDirection: 'row', alignItems: 'center', gap: 4 },
});
