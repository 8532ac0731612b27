import { requireNativeModule } from 'expo';

import type { BuildSettings } from './types';

type Config = { extra: BuildSettings };

/** The manifest that is built into the app, with the build settings. The manifest of an over-the-air update may lack them. */
const { manifest } = requireNativeModule<{ manifest: Config | string }>('ExponentConstants');

export const buildSettings = (typeof manifest === 'string' ? (JSON.parse(manifest) as Config) : manifest).extra;
