import { useEffect, useRef } from 'react';
import { Keyboard, Platform, View, type ViewStyle } from 'react-native';

const NO_OUTLINE = { outlineWidth: 0 } as ViewStyle;

/** Keeps the focus inside a dialog: Tab moves it from the last element to the first, Shift+Tab from the first to the last. */
function trapFocus(event: KeyboardEvent): void {
  if (event.key !== 'Tab') return;
  const dialog = event.currentTarget as HTMLElement;
  const focusable = [...dialog.querySelectorAll<HTMLElement>('*')].filter((each) => each.tabIndex >= 0 && !each.matches(':disabled'));
  const ahead = event.shiftKey ? Node.DOCUMENT_POSITION_PRECEDING : Node.DOCUMENT_POSITION_FOLLOWING;
  if (focusable.some((stop) => (event.target as Node).compareDocumentPosition(stop) & ahead)) return;
  event.preventDefault();
  focusable.at(event.shiftKey ? -1 : 0)?.focus();
}

/**
 * On the web, moves the keyboard focus into a dialog with `aria-modal` and keeps it there. When the dialog closes, the previous
 * element gets the focus back. On native, closes the keyboard, which would cover the dialog. Place this component first in
 * the dialog, because the focus starts there.
 */
export function FocusTrap() {
  const start = useRef<View>(null);
  useEffect(() => {
    if (Platform.OS !== 'web') {
      Keyboard.dismiss();
      return undefined;
    }
    const previous = document.activeElement;
    const element = start.current as unknown as HTMLElement | null;
    const dialog = element?.closest<HTMLElement>('[aria-modal]');
    element?.focus({ preventScroll: true });
    dialog?.addEventListener('keydown', trapFocus);
    return () => {
      dialog?.removeEventListener('keydown', trapFocus);
      if (previous instanceof HTMLElement) previous.focus({ preventScroll: true });
    };
  }, []);
  return Platform.OS === 'web' ? <View ref={start} tabIndex={-1} style={NO_OUTLINE} /> : null;
}
