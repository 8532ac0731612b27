import type { ViewProps } from 'react-native';

/**
 * Props for the root view. They make the app ignore further quick taps on the same spot if the first tap has replaced the button
 * there, for example "Add" with the minus, or has opened or closed a modal. The customer meant only the first button.
 */
export type DoublePressGuard = Pick<ViewProps, 'onStartShouldSetResponderCapture'>;

/**
 * Props for the plus button that replaces "Add". If a customer taps "Add" and goes on tapping quickly, the second tap is
 * still ignored, but the third one counts, because the customer wants more of the product.
 */
export type AllowRepeatedPress = Pick<ViewProps, 'nativeID'>;
