import type { View } from './screen';

/** What React was told of a view. Not all of it goes to the native side. */
interface Fiber {
  memoizedProps: { keyboardShouldPersistTaps?: string } | null;
}

/** An iPhone reads what is accessible as a whole: who has it read out never gets to a button inside. */
export const isUnread = ({ props }: View, around: View[]): boolean =>
  Boolean(props.accessible && props.onClick) && around.some((each) => each.props.accessible);

/** The first press beside the field would only send the keyboard away. */
export const losesPresses = ({ name }: View, around: View[]): boolean =>
  name.includes('TextInput') &&
  around.some((each) => each.name.endsWith('ScrollView') && !(each.handle as Fiber).memoizedProps?.keyboardShouldPersistTaps);

/** Android scrolls nothing that leaves all touches to what is in it. */
export const isStiff = ({ name, props }: View): boolean => name.endsWith('ScrollView') && props.pointerEvents === 'box-none';
