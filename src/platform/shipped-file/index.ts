import { Asset } from 'expo-asset';

import type { ShippedFile } from './types';

export function shippedFile(module: number): ShippedFile {
  const { uri, width, height } = Asset.fromModule(module);
  return { uri, width: width ?? 0, height: height ?? 0 };
}
