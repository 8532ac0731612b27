import type { View } from './screen';

/** React's own data about a view. It includes props that are not passed to the native side. */
interface Fiber {
  memoizedProps: { keyboardShouldPersistTaps?: string } | null;
}

/**
 * Whether a button can't be reached with VoiceOver: iOS reads an `accessible` view as
 * one element, without the buttons inside.
 */
export const isUnread = ({ props }: View, around: View[]): boolean =>
  Boolean(props.accessible && props.onClick) && around.some((each) => each.props.accessible);

/** Whether the first tap beside a text field would only close the keyboard. */
export const losesPresses = ({ name }: View, around: View[]): boolean =>
  name.includes('TextInput') &&
  around.some((each) => each.name.endsWith('ScrollView') && !(each.handle as Fiber).memoizedProps?.keyboardShouldPersistTaps);

/** Whether a list can't be scrolled: on Android, a scroll view with `box-none` leaves all touches to its children. */
export const isStiff = ({ name, props }: View): boolean => name.endsWith('ScrollView') && props.pointerEvents === 'box-none';
