import type { OtherWindows } from './types';

const KEY = 'changed_at';

export const otherWindows: OtherWindows = {
  tell() {
    try {
      localStorage.setItem(KEY, String(Date.now()));
    } catch {
      // Without room for it the others stay as they are until they ask the shop.
    }
  },
  onNews(listener) {
    const hear = ({ key }: StorageEvent) => key === KEY && listener();
    window.addEventListener('storage', hear);
    return () => window.removeEventListener('storage', hear);
  },
};
