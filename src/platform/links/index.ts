import { Linking } from 'react-native';

import type { Links } from './types';

export const links: Links = {
  getLaunchLink: async () => (await Linking.getInitialURL()) ?? '',
  async open(link) {
    if (await Linking.canOpenURL(link)) await Linking.openURL(link);
  },
};
