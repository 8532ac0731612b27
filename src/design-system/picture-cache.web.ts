function load(address: string): Promise<boolean> {
  return new Promise((resolve) => {
    const picture = new window.Image();
    picture.onload = () => resolve(true);
    picture.onerror = () => resolve(false);
    picture.src = address;
  });
}

/** Browsers manage their image cache themselves, and don't let scripts clear it. */
export const pictureCache = {
  preload: async (addresses: string[]): Promise<boolean> => (await Promise.all(addresses.map(load))).every(Boolean),
  clearMemory: async (): Promise<boolean> => false,
  clearDisk: async (): Promise<boolean> => false,
};
