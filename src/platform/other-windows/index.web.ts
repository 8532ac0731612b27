import type { OtherWindows } from './types';

const KEY = 'changed_at';

export const otherWindows: OtherWindows = {
  tell() {
    try {
      localStorage.setItem(KEY, String(Date.now()));
    } catch {
      // The storage is full. The other windows stay outdated until their next refetch.
    }
  },
  onNews(listener) {
    const hear = ({ key }: StorageEvent) => key === KEY && listener();
    window.addEventListener('storage', hear);
    return () => window.removeEventListener('storage', hear);
  },
};
