import { Image } from 'expo-image';

export const imageCache = {
  preload: (urls: string[]): Promise<boolean> => Image.prefetch(urls),
  clearMemory: (): Promise<boolean> => Image.clearMemoryCache(),
  clearDisk: (): Promise<boolean> => Image.clearDiskCache(),
};
