import { requireNativeModule } from 'expo';

import type { BuildSettings } from './types';

type Config = { extra: BuildSettings };

/**
 * Reads the manifest that is built into the app. An update server may send a manifest without these settings, and an
 * over-the-air update only runs on the build that it was made for, so the built-in settings always fit.
 */
const { manifest } = requireNativeModule<{ manifest: Config | string }>('ExponentConstants');

export const buildSettings = (typeof manifest === 'string' ? (JSON.parse(manifest) as Config) : manifest).extra;
