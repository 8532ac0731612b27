function load(address: string): Promise<boolean> {
  return new Promise((resolve) => {
    const picture = new window.Image();
    picture.onload = () => resolve(true);
    picture.onerror = () => resolve(false);
    picture.src = address;
  });
}

/** The browser keeps its cache by itself, and lets nobody clear it. */
export const pictureCache = {
  preload: async (addresses: string[]): Promise<boolean> => (await Promise.all(addresses.map(load))).every(Boolean),
  clearMemory: async (): Promise<boolean> => false,
  clearDisk: async (): Promise<boolean> => false,
};
