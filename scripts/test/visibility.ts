import { act } from '@testing-library/react';

/** Hides the app or shows it again, as when the customer switches to another app and back. */
export function setVisibility(visibilityState: 'hidden' | 'visible'): void {
  Object.defineProperty(document, 'visibilityState', { value: visibilityState, configurable: true });
  document.dispatchEvent(new Event('visibilitychange'));
}

export async function leaveAndReturn(): Promise<void> {
  await act(async () => setVisibility('hidden'));
  await act(async () => setVisibility('visible'));
}
