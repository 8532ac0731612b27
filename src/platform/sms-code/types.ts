/**
 * Calls `receive` with the next text message that is meant for the app, or with an error text if none arrives in time.
 * Works only on Android devices with Google Play services. On other devices, `receive` is never called.
 * Returns a function that stops waiting for the message.
 */
export type OnCodeMessage = (receive: (text: string) => void) => () => void;
