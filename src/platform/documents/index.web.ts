import type { Documents } from './types';

export const documents: Documents = {
  async download({ fileName, url }) {
    const answer = await fetch(url, { credentials: 'omit' });
    if (!answer.ok) throw new Error(`The download ended with status ${answer.status}`);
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
