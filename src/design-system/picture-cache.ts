import { Image } from 'expo-image';

export const pictureCache = {
  preload: (addresses: string[]): Promise<boolean> => Image.prefetch(addresses),
  clearMemory: (): Promise<boolean> => Image.clearMemoryCache(),
  clearDisk: (): Promise<boolean> => Image.clearDiskCache(),
};
