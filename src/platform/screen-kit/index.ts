// A phone has all of this compiled already.
export {};
