import type { GestureResponderEvent } from 'react-native';

import { isNear } from './is-near';
import type { AllowRepeatedPress, DoublePressGuard } from './types';

/** Longer than the time between the two taps of a quick double tap. */
const HURRY_MS = 350;

interface Touched {
  id: string;
  isConnected: boolean;
  tagName: string;
  parentElement: Touched | null;
}

let last: { view: Touched; x: number; y: number; at: number; hadStray?: boolean } | undefined;

export const allowRepeatedPress: AllowRepeatedPress = { nativeID: 'allow-repeated-press' };
const allowsRepeatedPress = (view: Touched | null): boolean =>
  view !== null && (view.id === allowRepeatedPress.nativeID || allowsRepeatedPress(view.parentElement));

/** Returns the native modal around a view, or null if the view belongs to the app's main window. */
function getWindow(view: Touched | null): Touched | null {
  return view && view.tagName !== 'RN:ModalHostView' ? getWindow(view.parentElement) : view;
}

function isStray({ target, nativeEvent }: GestureResponderEvent): boolean {
  const view = target as unknown as Touched;
  // The time of the touch itself. On a slow device, this handler runs much later.
  const { pageX: x, pageY: y, timestamp: at } = nativeEvent;
  const isAgain = last && at - last.at < HURRY_MS && isNear({ x, y }, last);
  const isUncovered = last && (!last.view.isConnected || getWindow(last.view) !== getWindow(view));
  if (last && isAgain && isUncovered && !(last.hadStray && allowsRepeatedPress(view))) {
    last = { ...last, at, hadStray: true };
    return true;
  }
  last = { view, x, y, at };
  return false;
}

export const doublePressGuard: DoublePressGuard = { onStartShouldSetResponderCapture: isStray };
