import type { OtherWindows } from './types';

const KEY = 'changed_at';

export const otherWindows: OtherWindows = {
  notify() {
    try {
      localStorage.setItem(KEY, String(Date.now()));
    } catch {
      // The storage is full. The other windows stay outdated until their next refetch.
    }
  },
  onChange(listener) {
    const onStorage = ({ key }: StorageEvent) => key === KEY && listener();
    window.addEventListener('storage', onStorage);
    return () => window.removeEventListener('storage', onStorage);
  },
};
