import { DOWNLOAD_FAILED, type Documents } from './types';

export const documents: Documents = {
  async download({ fileName, url }) {
    const answer = await fetch(url, { credentials: 'omit' }).catch(() => null);
    if (!answer?.ok) throw new Error(DOWNLOAD_FAILED, { cause: answer?.status ?? 'No response' });
    const path = URL.createObjectURL(await answer.blob());
    const link = document.createElement('a');
    Object.assign(link, { href: path, download: fileName });
    link.click();
    return path;
  },
  // The browser shows the download itself.
  open: async () => undefined,
  remove: async (path) => URL.revokeObjectURL(path),
};
