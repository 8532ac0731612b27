import type { ViewProps } from 'react-native';

/**
 * Props for the root view, which ignore the second tap of a double tap if the first one has put another button in the
 * same spot: the minus in place of "Add", a dialog, or the screen behind a dialog. The customer meant only one button.
 */
export type DoublePressGuard = Pick<ViewProps, 'onStartShouldSetResponderCapture'>;

/**
 * Props for the plus button that replaces "Add". The second of several quick taps is still ignored there, but the third
 * one counts, because the customer wants more of the product.
 */
export type AllowRepeatedPress = Pick<ViewProps, 'nativeID'>;
