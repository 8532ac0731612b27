// Native apps send no early requests. Their code loads fast enough without them, and a push message can start the app in the
// background, where no screen needs the responses.
export {};
