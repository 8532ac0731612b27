import type { ViewProps } from 'react-native';

/**
 * For the outermost view. Whoever presses twice means one control: where the first press has put another one in its place,
 * such as a minus for "Add", a question or the page behind one, the second press would do what nobody asked for.
 */
export type DoublePressGuard = Pick<ViewProps, 'onStartShouldSetResponderCapture'>;

/** For the plus, which goes on with what "Add" has begun in its place: whoever presses a third time there means it. */
export type AllowRepeatedPress = Pick<ViewProps, 'nativeID'>;
