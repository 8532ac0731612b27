import type { View } from './native-views';

/** React's own data about a view. It includes props that are not passed to the native side. */
interface Fiber {
  memoizedProps: { keyboardShouldPersistTaps?: string } | null;
}

/**
 * Whether a button can't be reached with VoiceOver: iOS reads an `accessible` view as
 * one element, without the buttons inside.
 */
export const isHiddenFromVoiceOver = ({ props }: View, ancestors: View[]): boolean =>
  Boolean(props.accessible && props.onClick) && ancestors.some((each) => each.props.accessible);

/** Whether VoiceOver can leave a dialog and read the screen behind it. React Native ignores `aria-modal` on iOS. */
export const letsVoiceOverLeave = ({ props }: View): boolean => props.role === 'dialog' && !props.accessibilityViewIsModal;

/** Whether the first tap beside a text field would only close the keyboard. */
export const ignoresFirstTap = ({ name }: View, ancestors: View[]): boolean =>
  name.includes('TextInput') &&
  ancestors.some((each) => each.name.endsWith('ScrollView') && !(each.handle as Fiber).memoizedProps?.keyboardShouldPersistTaps);

/** Whether a list can't be scrolled: on Android, a scroll view with `box-none` leaves all touches to its children. */
export const cannotScroll = ({ name, props }: View): boolean => name.endsWith('ScrollView') && props.pointerEvents === 'box-none';
