// Phones have the fonts built in, and a look of their own for the focus.
export {};
