/*
 * Looks up the URI and size of a bundled asset by its module number.
 */
import { Asset } from 'expo-asset';

import type { BundledFile } from './types';

export function getBundledFile(module: number): BundledFile {
  const { uri, width, height } = Asset.fromModule(module);
  return { uri, width: width ?? 0, height: height ?? 0 };
}
