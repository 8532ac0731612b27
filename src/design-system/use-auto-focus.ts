import { useEffect, type RefObject } from 'react';
import type { TextInput } from 'react-native';

// A field that takes the focus while its screen still slides in gets no keyboard.
const FOCUS_DELAY = 100;

export function useAutoFocus(field: RefObject<Pick<TextInput, 'focus'> | null>, isWanted: boolean | undefined): void {
  useEffect(() => {
    if (isWanted) setTimeout(() => field.current?.focus(), FOCUS_DELAY);
  }, [field, isWanted]);
}
