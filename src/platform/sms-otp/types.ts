/**
 * Calls `receive` with the next text message that is meant for the app, or with an error text if none arrives in time.
 * Works only on Android devices with Google Play services, and only while the app is in the foreground.
 * Returns a function that stops waiting for the message.
 */
export type OnOtpMessage = (receive: (text: string) => void) => () => void;
