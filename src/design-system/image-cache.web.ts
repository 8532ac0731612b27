function load(url: string): Promise<boolean> {
  return new Promise((resolve) => {
    const image = new window.Image();
    image.onload = () => resolve(true);
    image.onerror = () => resolve(false);
    image.src = url;
  });
}

/** Browsers manage their image cache themselves, and don't let scripts clear it. */
export const imageCache = {
  preload: async (urls: string[]): Promise<boolean> => (await Promise.all(urls.map(load))).every(Boolean),
  clearMemory: async (): Promise<boolean> => false,
  clearDisk: async (): Promise<boolean> => false,
};
