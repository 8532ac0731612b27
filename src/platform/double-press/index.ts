import type { GestureResponderEvent } from 'react-native';

import { isNear } from './is-near';
import type { AllowRepeatedPress, DoublePressGuard } from './types';

/** Longer than between the two presses of somebody in a hurry. */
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

/** The window that something lies in; nothing for what lies in the app itself. */
function getWindow(view: Touched | null): Touched | null {
  return view && view.tagName !== 'RN:ModalHostView' ? getWindow(view.parentElement) : view;
}

function isStray({ target, nativeEvent }: GestureResponderEvent): boolean {
  const view = target as unknown as Touched;
  // The phone's own time: a slow one gets to its touches later.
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
