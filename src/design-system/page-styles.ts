// Native apps have the fonts built in, and the system highlights the focused element.
export {};
