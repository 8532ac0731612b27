import { isEmbeddedLaunch, manifest } from 'expo-updates';

import type { GetRunningUpdate } from './types';

export const getRunningUpdate: GetRunningUpdate = async () => {
  if (isEmbeddedLaunch) return null;
  const { extra } = manifest as { extra?: { label?: unknown; appVersion?: unknown } };
  return extra?.label ? { label: String(extra.label), appVersion: String(extra.appVersion ?? '') } : null;
};
