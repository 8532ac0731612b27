import type { OnBackPress } from './types';

/**
 * Browsers can't cancel back navigation: `popstate` fires after the history has moved. Therefore, this module adds an extra
 * history entry with the same URL, the guard, while there are listeners. Back navigation then leaves only the guard, and the
 * listeners are called. React Navigation is notified only if no listener handles the back navigation.
 */
const listeners: (() => boolean)[] = [];
/**
 * True if the guard entry is on top of the history. The guard stays there after the last listener is removed, and after
 * a reload, until a new screen replaces the guard or the customer goes back.
 */
let isGuarded = Boolean(window.history.state?.isGuard);
/** React Navigation's history entry below the guard. */
let below = { id: window.history.state?.id as unknown, url: window.location.href };

/**
 * The current URL of each of React Navigation's history entries, by ID. While the guard is on top, replaceState() only changes
 * the guard's URL, and going back would restore the outdated URL of the entry below.
 */
const urls = new Map<string, string>();

const history = {
  push: window.history.pushState.bind(window.history),
  replace: window.history.replaceState.bind(window.history),
  go: window.history.go.bind(window.history),
};

/**
 * Adds the guard entry, but not before React Navigation has set the state of its first entry. Otherwise React Navigation
 * would set the guard's state instead, and the entry below would belong to no screen.
 */
function addGuard(): void {
  if (isGuarded || !listeners.length || !window.history.state) return;
  isGuarded = true;
  below = { id: window.history.state.id, url: window.location.href };
  history.push({ ...window.history.state, isGuard: true }, '', window.location.href);
}

/** Calls the listeners, newest first, until one returns true. Returns false if none did. */
const callListeners = (): boolean => [...listeners].reverse().some((listener) => listener());

// A new screen replaces the guard instead of adding an entry, so that React Navigation's entry count stays correct.
window.history.pushState = (state, title, url) => {
  const writeEntry = isGuarded ? history.replace : history.push;
  isGuarded = false;
  writeEntry(state, title, url);
  setTimeout(addGuard);
};
window.history.replaceState = (state, title, url) => {
  history.replace(isGuarded ? { ...state, isGuard: true } : state, title, url);
  if (isGuarded) below = { id: state?.id, url: window.location.href };
  if (state?.id) urls.set(state.id, window.location.href);
  setTimeout(addGuard);
};
window.history.go = (steps = 0) => {
  const extra = isGuarded && steps < 0 ? 1 : 0;
  if (extra) isGuarded = false;
  history.go(steps - extra);
};

// Listeners of `window` run in the order in which they were added. This one has to run before React Navigation's.
window.addEventListener('popstate', (event) => {
  const currentUrl = urls.get(event.state?.id);
  if (currentUrl && currentUrl !== window.location.href) history.replace(event.state, '', currentUrl);
  const wasGuarded = isGuarded;
  const guardedEntry = below;
  isGuarded = Boolean(event.state?.isGuard);
  if (isGuarded) below = { id: event.state.id, url: window.location.href };
  if (!wasGuarded) return void setTimeout(addGuard);
  // In the browser's history menu, a customer can go back several entries at once, past the guarded entry.
  const isOneStep = event.state?.id === guardedEntry.id;
  const isHandled = callListeners();
  if (!isHandled && !isOneStep) return void setTimeout(addGuard);
  event.stopImmediatePropagation();
  // So far, the browser has only left the guard. Go back once more, to the previous screen.
  if (!isHandled) return history.go(-1);
  // Return to the guarded entry, because the customer stays on its screen.
  if (!isOneStep) history.push({ id: guardedEntry.id }, '', guardedEntry.url);
  addGuard();
});
// Listens in the capture phase, because text fields stop the propagation of their key events.
window.addEventListener('keydown', (event) => void (event.key === 'Escape' && callListeners()), true);

export const onBackPress: OnBackPress = (listener) => {
  listeners.push(listener);
  addGuard();
  return () => {
    const index = listeners.lastIndexOf(listener);
    if (index >= 0) listeners.splice(index, 1);
  };
};
