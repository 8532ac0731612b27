import { Linking } from 'react-native';

import type { Links } from './types';

// The tests run as browsers do.
const { links } = jest.requireActual<{ links: Links }>('./index.ts');

test('a phone that takes an address for none fails like one without an app for it', async () => {
  jest.spyOn(Linking, 'openURL').mockImplementation(() => {
    throw new Error('Invalid URL: cannot be empty');
  });
  const opening = links.openOutside('');
  await expect(opening).rejects.toThrow('empty');
});
