// Nothing to load early: native bundles are compiled already.
export {};
