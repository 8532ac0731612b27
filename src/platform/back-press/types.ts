/**
 * Calls `handle` on back navigation: Android's back button, or the browser's back button and the Escape key.
 * The app doesn't go back if `handle` returns true. Returns a function that removes the listener.
 */
export type OnBackPress = (handle: () => boolean) => () => void;
