import { Platform, type PressableProps } from 'react-native';

/** In a browser only buttons take the space bar, though tabs, switches and choices are worked with it. */
export function pressedBySpace(press: () => void): PressableProps {
  if (Platform.OS !== 'web') return {};
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== ' ') return;
    event.preventDefault();
    press();
  };
  return { onKeyDown } as PressableProps;
}
