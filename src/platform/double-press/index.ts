import type { GestureResponderEvent } from 'react-native';

import { isSamePlace } from './same-place';
import type { DoublePressGuard } from './types';

/** Longer than between the two presses of somebody in a hurry. */
const HURRY_MS = 350;

interface Touched {
  isConnected: boolean;
}

let last: { view: Touched; x: number; y: number; at: number } | undefined;

function isStray({ target, nativeEvent }: GestureResponderEvent): boolean {
  // The phone's own time: a slow one gets to its touches later.
  const { pageX: x, pageY: y, timestamp: at } = nativeEvent;
  const isAgain = last && at - last.at < HURRY_MS && isSamePlace({ x, y }, last);
  if (last && isAgain && !last.view.isConnected) {
    last.at = at;
    return true;
  }
  last = { view: target as unknown as Touched, x, y, at };
  return false;
}

export const doublePressGuard: DoublePressGuard = { onStartShouldSetResponderCapture: isStray };
