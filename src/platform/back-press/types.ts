/**
 * Calls `handle` on back navigation: Android's back button, or the browser's back button and the Escape key.
 * If `handle` returns true, the app doesn't go back, and listeners that were added earlier aren't called.
 * Returns a function that removes the listener.
 */
export type OnBackPress = (handle: () => boolean) => () => void;
