/** Runs on the phone's back button; true keeps the app from going back. Gives the way to stop listening. */
export type OnBackPress = (handle: () => boolean) => () => void;
