import { DOWNLOAD_FAILED, type Documents } from './types';

export const documents: Documents = {
  async download({ fileName, url }) {
    const response = await fetch(url, { credentials: 'omit' }).catch(() => null);
    if (!response?.ok) throw new Error(DOWNLOAD_FAILED, { cause: response?.status ?? 'No response' });
    const path = URL.createObjectURL(await response.blob());
    const link = document.createElement('a');
    Object.assign(link, { href: path, download: fileName });
    link.click();
    return path;
  },
  // The browser shows the download itself.
  open: async () => undefined,
  remove: async (path) => URL.revokeObjectURL(path),
};
