import type { ExpoConfig } from 'expo/config';

/**
 * The Expo config, which the bundler inlines into web builds. The package `expo-constants` provides it as well,
 * but its code would delay the app's first API calls in the browser.
 */
export const appManifest: Partial<ExpoConfig> = JSON.parse(process.env.APP_MANIFEST ?? '{}');
