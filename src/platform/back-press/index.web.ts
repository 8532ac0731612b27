import type { OnBackPress } from './types';

/**
 * Browsers can't cancel back navigation: `popstate` fires after the history has moved. Therefore, when there is a listener, this
 * module adds an extra history entry with the URL of the current screen. Back navigation then only leaves this extra entry, and
 * the listeners are called. React Navigation is notified only if no listener handles the back navigation.
 */
const listeners: (() => boolean)[] = [];
/**
 * True if the browser is at this module's extra history entry. The extra entry stays after the last listener is removed, and
 * after a reload, until a new screen replaces it or the customer goes back.
 */
let isGuarded = Boolean(window.history.state?.isGuard);
/**
 * Set when React Navigation goes back or forward, until `popstate`. If the extra entry were added meanwhile, the browser would leave
 * this entry instead, and a popup that has just opened would close.
 */
let moving: ReturnType<typeof setTimeout> | undefined;
/** The longest time to wait for `popstate`, which the browser doesn't fire if it only goes back inside an iframe. */
const MAX_MOVE_MS = 1000;
/** React Navigation's history entry below the extra one. */
let below = { id: window.history.state?.id as unknown, url: window.location.href };

/**
 * The current URLs of React Navigation's history entries, by ID. While this module's extra entry is above the entry of a screen,
 * replaceState() can only change the URL of the extra entry. Without this map, back navigation would restore the screen's old URL.
 */
const urls = new Map<string, string>();

const history = {
  push: window.history.pushState.bind(window.history),
  replace: window.history.replaceState.bind(window.history),
  go: window.history.go.bind(window.history),
};

/**
 * Adds this module's extra history entry if there is a listener. While the app starts, `window.history.state` is still empty, and
 * nothing is added. Once React Navigation sets the state, the replaceState() below calls this function again.
 */
function addGuard(): void {
  if (isGuarded || moving || !listeners.length || !window.history.state) return;
  isGuarded = true;
  below = { id: window.history.state.id, url: window.location.href };
  history.push({ ...window.history.state, isGuard: true }, '', window.location.href);
}

/** Calls the listeners, newest first, until one returns true. Returns false if none did. */
const callListeners = (): boolean => [...listeners].reverse().some((listener) => listener());

// React Navigation counts its history entries. To keep this count correct, a new screen replaces this module's extra entry
// instead of adding another one.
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
  clearTimeout(moving);
  moving = setTimeout(() => {
    moving = undefined;
    addGuard();
  }, MAX_MOVE_MS);
  history.go(steps - extra);
};

// Listeners of `window` run in the order in which they were added. This one has to run before React Navigation's.
window.addEventListener('popstate', (event) => {
  clearTimeout(moving);
  moving = undefined;
  const currentUrl = urls.get(event.state?.id);
  if (currentUrl && currentUrl !== window.location.href) history.replace(event.state, '', currentUrl);
  const wasGuarded = isGuarded;
  const guardedEntry = below;
  isGuarded = Boolean(event.state?.isGuard);
  if (isGuarded) below = { id: event.state.id, url: window.location.href };
  if (!wasGuarded) return void setTimeout(addGuard);
  // In the browser's history menu, a customer can go back several entries at once, past the entry of the current screen.
  const isOneStep = event.state?.id === guardedEntry.id;
  const isHandled = callListeners();
  if (!isHandled && !isOneStep) return void setTimeout(addGuard);
  event.stopImmediatePropagation();
  // So far, the browser has only left the extra entry. Go back once more, to the previous screen.
  if (!isHandled) return history.go(-1);
  // Add the entry of the current screen again, because the customer stays on this screen.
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
