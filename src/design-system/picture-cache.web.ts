function load(url: string): Promise<boolean> {
  return new Promise((resolve) => {
    const picture = new window.Image();
    picture.onload = () => resolve(true);
    picture.onerror = () => resolve(false);
    picture.src = url;
  });
}

/** Browsers manage their image cache themselves, and don't let scripts clear it. */
export const pictureCache = {
  preload: async (urls: string[]): Promise<boolean> => (await Promise.all(urls.map(load))).every(Boolean),
  clearMemory: async (): Promise<boolean> => false,
  clearDisk: async (): Promise<boolean> => false,
};
