/** Tells the text of the next SMS that is meant for the app. Gives the way to stop waiting for it. */
export type OnCodeMessage = (receive: (text: string) => void) => () => void;
