// Native apps send no early requests. Their code is already compiled, and a push message can start them without any
// screen that needs the responses.
export {};
