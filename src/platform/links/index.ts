import { Linking } from 'react-native';

import type { Links } from './types';

export const links: Links = {
  getLaunchLink: async () => (await Linking.getInitialURL()) ?? '',
  // Doesn't check canOpenURL() first: on iOS it returns false for custom schemes that aren't in `LSApplicationQueriesSchemes`.
  open: async (link) => Linking.openURL(link),
  onLink(listener) {
    const subscription = Linking.addEventListener('url', ({ url }) => listener(url));
    return () => subscription.remove();
  },
  // openURL() throws on an empty URL. `async` turns that into a rejected promise, like any other failure.
  openExternally: async (link) => Linking.openURL(link),
};
