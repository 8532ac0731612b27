import { Linking } from 'react-native';

import type { Links } from './types';

export const links: Links = {
  getLaunchLink: async () => (await Linking.getInitialURL()) ?? '',
  // Whether it can be opened is not asked before: iPhones answer that for listed schemes only.
  open: (link) => Linking.openURL(link),
  onLink(listener) {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
    return () => subscription.remove();
  },
  openOutside: (link) => Linking.openURL(link),
};
