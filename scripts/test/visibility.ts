import { act } from '@testing-library/react';

/** The shopper looks at something else, or again at the app. */
export function turnTo(visibilityState: 'hidden' | 'visible'): void {
  Object.defineProperty(document, 'visibilityState', { value: visibilityState, configurable: true });
  document.dispatchEvent(new Event('visibilitychange'));
}

export async function leaveAndReturn(): Promise<void> {
  await act(async () => turnTo('hidden'));
  await act(async () => turnTo('visible'));
}
