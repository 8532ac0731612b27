import type { GestureResponderEvent } from 'react-native';

import { isSamePlace } from './same-place';
import type { DoublePressGuard } from './types';

/** Longer than between the two presses of somebody in a hurry. */
const HURRY_MS = 350;

interface Touched {
  isConnected: boolean;
  tagName: string;
  parentElement: Touched | null;
}

let last: { view: Touched; x: number; y: number; at: number } | undefined;

/** The window that something lies in; nothing for what lies in the app itself. */
function getWindow(view: Touched | null): Touched | null {
  return view && view.tagName !== 'RN:ModalHostView' ? getWindow(view.parentElement) : view;
}

function isStray({ target, nativeEvent }: GestureResponderEvent): boolean {
  const view = target as unknown as Touched;
  // The phone's own time: a slow one gets to its touches later.
  const { pageX: x, pageY: y, timestamp: at } = nativeEvent;
  const isAgain = last && at - last.at < HURRY_MS && isSamePlace({ x, y }, last);
  if (last && isAgain && (!last.view.isConnected || getWindow(last.view) !== getWindow(view))) {
    last.at = at;
    return true;
  }
  last = { view, x, y, at };
  return false;
}

export const doublePressGuard: DoublePressGuard = { onStartShouldSetResponderCapture: isStray };
