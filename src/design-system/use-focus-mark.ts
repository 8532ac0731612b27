import { useState } from 'react';
import type { TextInputProps } from 'react-native';

type FocusEvents = Pick<TextInputProps, 'onFocus' | 'onBlur'>;

/** Lets a field mark that it is being typed in, and still tells the screen. */
export function useFocusMark({ onFocus, onBlur }: FocusEvents): { isFocused: boolean; focusEvents: FocusEvents } {
  const [isFocused, setFocused] = useState(false);
  return {
    isFocused,
    focusEvents: {
      onFocus: (event) => {
        setFocused(true);
        onFocus?.(event);
      },
      onBlur: (event) => {
        setFocused(false);
        onBlur?.(event);
      },
    },
  };
}
