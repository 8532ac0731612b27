import type { ViewProps } from 'react-native';

/**
 * Props for the root view. They make the app ignore further quick taps if the first tap has put another button in the same spot:
 * the minus in place of "Add", a dialog, or the screen behind a dialog. The customer meant only the first button.
 */
export type DoublePressGuard = Pick<ViewProps, 'onStartShouldSetResponderCapture'>;

/**
 * Props for the plus button that replaces "Add". If a customer taps "Add" and goes on tapping quickly, the second tap is
 * still ignored, but the third one counts, because the customer wants more of the product.
 */
export type AllowRepeatedPress = Pick<ViewProps, 'nativeID'>;
