import { useEffect, type RefObject } from 'react';
import type { TextInput } from 'react-native';

// The keyboard may not open for a field that gets the focus as soon as its screen is mounted.
const FOCUS_DELAY = 100;

export function useAutoFocus(field: RefObject<Pick<TextInput, 'focus'> | null>, isWanted: boolean | undefined): void {
  useEffect(() => {
    if (isWanted) setTimeout(() => field.current?.focus(), FOCUS_DELAY);
  }, [field, isWanted]);
}
