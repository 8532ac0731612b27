import type { OnBackPress } from './types';

/**
 * In a browser the way back is the history's, and it has gone already when it is heard of. While somebody
 * listens, one more entry for the same page lies on top of the history: going back takes that, and leaves
 * the page to the listeners. The navigation never gets to see it.
 */
const listeners: (() => boolean)[] = [];
/** Whether the entry on top is ours. It outlives its listeners, and a reload: the next page takes its place, or the next step back. */
let isGuarded = Boolean(window.history.state?.isGuard);
/** The navigation's entry that ours lies on. */
let below = { id: window.history.state?.id as unknown, address: window.location.href };

/**
 * Where each entry of the navigation leads now, by its id. While ours lies on top of one, a new address reaches
 * only that, and the one below would lead back to where the page was before.
 */
const addresses = new Map<string, string>();

const history = {
  push: window.history.pushState.bind(window.history),
  replace: window.history.replaceState.bind(window.history),
  go: window.history.go.bind(window.history),
};

/** Waits until the navigation has named its first page: it would name our entry, and leave the one below without a page. */
function guard(): void {
  if (isGuarded || !listeners.length || !window.history.state) return;
  isGuarded = true;
  below = { id: window.history.state.id, address: window.location.href };
  history.push({ ...window.history.state, isGuard: true }, '', window.location.href);
}

/** Newest first, until one has used the press. */
const press = (): boolean => [...listeners].reverse().some((listener) => listener());

// The next page takes the place of our entry, so that the navigation's count of entries stays right.
window.history.pushState = (state, title, url) => {
  const put = isGuarded ? history.replace : history.push;
  isGuarded = false;
  put(state, title, url);
  setTimeout(guard);
};
window.history.replaceState = (state, title, url) => {
  history.replace(isGuarded ? { ...state, isGuard: true } : state, title, url);
  if (isGuarded) below = { id: state?.id, address: window.location.href };
  if (state?.id) addresses.set(state.id, window.location.href);
  setTimeout(guard);
};
window.history.go = (steps = 0) => {
  const extra = isGuarded && steps < 0 ? 1 : 0;
  if (extra) isGuarded = false;
  history.go(steps - extra);
};

// Listeners of the window are called in the order in which they came: this one must stand before the navigation's.
window.addEventListener('popstate', (event) => {
  const address = addresses.get(event.state?.id);
  if (address && address !== window.location.href) history.replace(event.state, '', address);
  const wasGuarded = isGuarded;
  const { id, address: guarded } = below;
  isGuarded = Boolean(event.state?.isGuard);
  if (isGuarded) below = { id: event.state.id, address: window.location.href };
  if (!wasGuarded) return void setTimeout(guard);
  // The browser's list of pages may lead further than to the page that ours lies on.
  const isOneStep = event.state?.id === id;
  const isUsed = press();
  if (!isUsed && !isOneStep) return void setTimeout(guard);
  event.stopImmediatePropagation();
  if (!isUsed) return history.go(-1);
  if (!isOneStep) history.push({ id }, '', guarded);
  guard();
});
// On the way down: text fields keep their keys to themselves.
window.addEventListener('keydown', (event) => void (event.key === 'Escape' && press()), true);

export const onBackPress: OnBackPress = (listener) => {
  listeners.push(listener);
  guard();
  return () => {
    const place = listeners.lastIndexOf(listener);
    if (place >= 0) listeners.splice(place, 1);
  };
};
