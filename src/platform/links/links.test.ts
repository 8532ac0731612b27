import { Linking } from 'react-native';

import type { Links } from './types';

// Jest resolves platform modules to their web version, so load the native one explicitly.
const { links } = jest.requireActual<{ links: Links }>('./index.ts');

test('openExternally() rejects when openURL() throws on an empty URL', async () => {
  jest.spyOn(Linking, 'openURL').mockImplementation(() => {
    throw new Error('Invalid URL: cannot be empty');
  });
  const opening = links.openExternally('');
  await expect(opening).rejects.toThrow('empty');
});
