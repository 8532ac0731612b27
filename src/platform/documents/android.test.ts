import { Platform } from 'react-native';
import files from 'react-native-blob-util';

import type { Documents } from './types';

jest.mock('react-native-blob-util', () => ({
  __esModule: true,
  default: {
    config: jest.fn(),
    fs: { dirs: { LegacyDownloadDir: '/Download' } },
    android: { actionViewIntent: jest.fn(async () => null) },
  },
}));
// Tests get the browser's part of a folder unless they name another.
const { documents } = jest.requireActual<{ documents: Documents }>('./index.ts');

test('Android 10 and later open a download by the address that the system gave it', async () => {
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(30);
  // The kit gives the system's address only to who names no path.
  jest.mocked(files.config).mockImplementation(({ addAndroidDownloads: given = {} }) => {
    const place = given.storeInDownloads && !given.path ? `content://downloads/${given.title}` : given.path;
    return { fetch: async () => ({ info: () => ({}), path: () => place }) } as unknown as ReturnType<typeof files.config>;
  });
  await documents.open(await documents.download({ fileName: 'invoice.pdf', url: 'https://shop.test/invoice' }));
  expect(files.android.actionViewIntent).toHaveBeenCalledWith('content://downloads/invoice.pdf', 'application/pdf');
});

test('the notice of Android alone tells of a failed download', async () => {
  jest.mocked(files.config).mockReturnValue({ fetch: () => Promise.reject(new Error('404')) } as never);
  expect(await documents.download({ fileName: 'invoice.pdf', url: 'https://shop.test/invoice' })).toBe('');
});
