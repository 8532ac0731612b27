import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

import { device } from '@/platform/device';

import { useBottomInset } from './bottom-inset';

/**
 * Returns the height of the keyboard, on Android without the navigation bar below it. Neither Android nor iOS makes the window
 * smaller for the keyboard.
 */
export function useKeyboardHeight(): number {
  const [height, setHeight] = useState(0);
  useEffect(() => {
    const listeners = [
      Keyboard.addListener('keyboardDidShow', ({ endCoordinates }) => setHeight(endCoordinates.height)),
      Keyboard.addListener('keyboardDidHide', () => setHeight(0)),
    ];
    return () => listeners.forEach((listener) => listener.remove());
  }, []);
  return height;
}

/** Returns the space to leave free below a web page. On iOS, web views avoid the keyboard by themselves. */
export function useWebPageInset(): number {
  const bottom = useBottomInset();
  const keyboardHeight = useKeyboardHeight();
  return device.operatingSystem === 'ios' ? bottom : bottom + keyboardHeight;
}
