import { StyleSheet } from 'react-native';

const { create } = StyleSheet;

/** Browsers get the rules of a style when it is first used: a page uses few of all that its modules name. */
StyleSheet.create = (styles: Record<string, object>) => {
  const lazy = {};
  for (const [name, style] of Object.entries(styles)) {
    Object.defineProperty(lazy, name, {
      configurable: true,
      enumerable: true,
      get() {
        const value = create({ [name]: style })[name];
        Object.defineProperty(lazy, name, { value });
        return value;
      },
    });
  }
  return lazy as never;
};
