import { Platform, type PressableProps } from 'react-native';

/**
 * Returns props that make the space bar activate an element on the web. By default it only activates buttons, but customers
 * also expect it to work for tabs, switches and radio buttons.
 */
export function getSpaceKeyProps(press: () => void): PressableProps {
  if (Platform.OS !== 'web') return {};
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== ' ') return;
    event.preventDefault();
    press();
  };
  return { onKeyDown } as PressableProps;
}
