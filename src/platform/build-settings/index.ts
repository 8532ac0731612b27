import Constants from 'expo-constants';

import type { BuildSettings } from './types';

export const buildSettings = Constants.expoConfig?.extra as BuildSettings;
