// A phone has the app compiled, and runs it without any screen when a push message comes: nobody waits for answers then.
export {};
