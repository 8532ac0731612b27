import type { OnBackPress } from './types';

/** A browser has Escape for what the back button closes on a phone. */
export const onBackPress: OnBackPress = (handle) => {
  const listen = (event: KeyboardEvent) => void (event.key === 'Escape' && handle());
  window.addEventListener('keydown', listen);
  return () => window.removeEventListener('keydown', listen);
};
