import { AppState } from 'react-native';

import { to } from '@/core/result';

/**
 * Does something a while after the app was left, once for each absence and also when the shopper is
 * back by then. Gives the function that ends it all.
 */
export function onLeavingApp(delay: number, work: () => Promise<unknown>): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;

  const subscription = AppState.addEventListener('change', (state) => {
    if (timer !== undefined || (state !== 'inactive' && state !== 'background')) return;
    timer = setTimeout(async () => {
      await to(work());
      timer = undefined;
    }, delay);
  });

  return () => {
    subscription.remove();
    clearTimeout(timer);
  };
}
