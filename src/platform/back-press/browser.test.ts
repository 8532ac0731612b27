/*
 * Checks in jsdom's real session history when the extra history entry is added and that going back
 * then calls the listener.
 */
import { waitFor } from '@testing-library/react';

import { onBackPress } from './index.web';

test('a popup that opens while the browser is still going back to an earlier screen stays open until the customer goes back', async () => {
  for (const id of ['home', 'tracking', 'details']) window.history.pushState({ id }, '', `/${id}`);
  const close = jest.fn(() => true);

  window.history.go(-1);
  // The step back to `tracking` is still pending, so the extra entry has to wait for `popstate`.
  // Otherwise, this step would close the popup.
  onBackPress(close);
  await waitFor(() => expect(window.history.state).toEqual({ id: 'tracking', isGuard: true }));
  expect(close).not.toHaveBeenCalled();

  window.history.back();
  await waitFor(() => expect(close).toHaveBeenCalledTimes(1));
  expect(window.location.pathname).toBe('/tracking');
});

test('back navigation closes a popup even if the browser has fired no `popstate` for an earlier step back', async () => {
  const close = jest.fn(() => true);
  window.history.pushState({ id: 'next' }, '', '/next');
  // Fires no `popstate`, because there is no later entry. The same happens if the browser only goes back inside an iframe.
  window.history.go(1);
  onBackPress(close);
  // Without `popstate`, the extra entry is added only after 1000 ms, which is also the default
  // timeout of waitFor().
  await waitFor(() => expect(window.history.state).toEqual({ id: 'next', isGuard: true }), { timeout: 3000 });
  window.history.back();
  await waitFor(() => expect(close).toHaveBeenCalledTimes(1));
});
