import type { ExpoConfig } from 'expo/config';

/**
 * The app's configuration, which the bundler writes into browser builds. The package that reads it for phones
 * brings much that the first calls of a browser would wait for.
 */
export const appManifest: Partial<ExpoConfig> = JSON.parse(process.env.APP_MANIFEST ?? '{}');
