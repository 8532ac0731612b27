/** Calls `receive` with the next text message that is meant for the app. Returns a function that stops waiting for it. */
export type OnCodeMessage = (receive: (text: string) => void) => () => void;
