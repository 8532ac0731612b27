import { useEffect, useRef } from 'react';
import { Platform, View, type ViewStyle } from 'react-native';

const UNMARKED = { outlineWidth: 0 } as ViewStyle;

/** Stands first in what opens over a page: in a browser the keyboard would else stay on the page below. */
export function FocusStart() {
  const start = useRef<View>(null);
  useEffect(() => {
    if (Platform.OS !== 'web') return undefined;
    const before = document.activeElement;
    const element = start.current as unknown as HTMLElement | null;
    element?.focus({ preventScroll: true });
    return () => {
      if (before instanceof HTMLElement) before.focus({ preventScroll: true });
    };
  }, []);
  return Platform.OS === 'web' ? <View ref={start} tabIndex={-1} style={UNMARKED} /> : null;
}
