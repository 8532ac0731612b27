import { act } from '@testing-library/react';

/** Hides the app or shows it again, as when the customer switches to another app and back. */
export function turnTo(visibilityState: 'hidden' | 'visible'): void {
  Object.defineProperty(document, 'visibilityState', { value: visibilityState, configurable: true });
  document.dispatchEvent(new Event('visibilitychange'));
}

export async function leaveAndReturn(): Promise<void> {
  await act(async () => turnTo('hidden'));
  await act(async () => turnTo('visible'));
}
