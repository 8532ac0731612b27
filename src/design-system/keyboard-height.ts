import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

import { device } from '@/platform/device';

import { useBottomInset } from './bottom-inset';

/** How much of the window's foot the keyboard covers: no phone makes the window shorter for it. */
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

/** What a page of the web leaves free at its foot. On iPhones it moves away from the keyboard by itself. */
export function useWebPageInset(): number {
  const bottom = useBottomInset();
  const keyboardHeight = useKeyboardHeight();
  return device.operatingSystem === 'ios' ? bottom : bottom + keyboardHeight;
}
