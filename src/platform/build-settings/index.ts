import { requireNativeModule } from 'expo';

import type { BuildSettings } from './types';

type Config = { extra: BuildSettings };

/** As they were when the app was built: an update over the air runs on no other build, and its server may send no settings. */
const { manifest } = requireNativeModule<{ manifest: Config | string }>('ExponentConstants');

export const buildSettings = (typeof manifest === 'string' ? (JSON.parse(manifest) as Config) : manifest).extra;
