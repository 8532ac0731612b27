import { Linking } from 'react-native';

import type { Links } from './types';

export const links: Links = {
  getLaunchLink: async () => (await Linking.getInitialURL()) ?? '',
  // Whether it can be opened is not asked before: iPhones answer that for listed schemes only.
  open: (link) => Linking.openURL(link),
  openOutside: (link) => Linking.openURL(link),
};
