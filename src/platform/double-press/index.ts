import type { GestureResponderEvent } from 'react-native';

import { isNear } from './is-near';
import type { AllowRepeatedPress, DoublePressGuard } from './types';

/** Two taps on the same spot count as a double tap if less time than this passes between them. */
const DOUBLE_TAP_MS = 350;

interface TouchedView {
  id: string;
  isConnected: boolean;
  tagName: string;
  parentElement: TouchedView | null;
}

let last: { view: TouchedView; x: number; y: number; at: number; hasBlockedPress?: boolean } | undefined;

export const allowRepeatedPress: AllowRepeatedPress = { nativeID: 'allow-repeated-press' };
const allowsRepeatedPress = (view: TouchedView | null): boolean =>
  view !== null && (view.id === allowRepeatedPress.nativeID || allowsRepeatedPress(view.parentElement));

/** Returns the native modal around a view, or null if the view belongs to the app's main window. */
function getWindow(view: TouchedView | null): TouchedView | null {
  return view && view.tagName !== 'RN:ModalHostView' ? getWindow(view.parentElement) : view;
}

function isAccidentalPress({ target, nativeEvent }: GestureResponderEvent): boolean {
  const view = target as unknown as TouchedView;
  // `timestamp` is the time of the touch itself. On a slow device, this handler runs much later.
  const { pageX: x, pageY: y, timestamp: at } = nativeEvent;
  const isDoubleTap = last && at - last.at < DOUBLE_TAP_MS && isNear({ x, y }, last);
  const isUncovered = last && (!last.view.isConnected || getWindow(last.view) !== getWindow(view));
  if (last && isDoubleTap && isUncovered && !(last.hasBlockedPress && allowsRepeatedPress(view))) {
    last = { ...last, at, hasBlockedPress: true };
    return true;
  }
  last = { view, x, y, at };
  return false;
}

export const doublePressGuard: DoublePressGuard = { onStartShouldSetResponderCapture: isAccidentalPress };
