import { Linking } from 'react-native';

import type { Links } from './types';

export const links: Links = {
  getLaunchLink: async () => (await Linking.getInitialURL()) ?? '',
  // Whether it can be opened is not asked before: iPhones answer that for listed schemes only.
  open: async (link) => Linking.openURL(link),
  onLink(listener) {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
    return () => subscription.remove();
  },
  // An empty address throws at once: whoever waits must hear of it like of any other failure.
  openOutside: async (link) => Linking.openURL(link),
};
