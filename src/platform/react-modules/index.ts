// Empty: only the web build loads React before the rest of the app, to start faster. See index.web.ts.
export {};
