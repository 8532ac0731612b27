const preset = require('jest-expo/web/jest-preset');

module.exports = {
  ...preset,
  testEnvironment: 'jsdom',
  // `npm test` builds the browser app at the same time, which slows the tests down.
  testTimeout: 20_000,
  testMatch: ['<rootDir>/{config,src,local-shop,scripts}/**/*.test.{ts,tsx}'],
  setupFiles: [...(preset.setupFiles ?? []), '<rootDir>/scripts/test/browser-stubs.js'],
  moduleNameMapper: {
    ...preset.moduleNameMapper,
    '^@/(.*)$': '<rootDir>/src/$1',
    '^#test/(.*)$': '<rootDir>/scripts/test/$1',
    '^react-native$': 'react-native-web',
  },
  transformIgnorePatterns: [
    '/node_modules/(?!(.*/)?(react-native|@react-native|expo|@expo|@react-navigation|@gorhom|@shopify|@native-html|jotai|nitro|@lobehub|stringify-entities|character-entities|es-toolkit|hono|@hono))',
  ],
};
