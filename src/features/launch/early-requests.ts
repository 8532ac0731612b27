// This file is empty, because only the web app sends requests before the rest of its code has loaded. Native apps load fast
// enough, and a push notification can start them in the background, where no screen needs the responses.
export {};
