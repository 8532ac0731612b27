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
// Jest resolves platform modules to their web version, so load the native one explicitly.
const { documents } = jest.requireActual<{ documents: Documents }>('./index.ts');

test('on Android 10 and later, a downloaded PDF is opened with the content URI that the system returned', async () => {
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(30);
  // The library returns the content URI only if the app doesn't set a path for the file.
  jest.mocked(files.config).mockImplementation(({ addAndroidDownloads: download = {} }) => {
    const path = download.storeInDownloads && !download.path ? `content://downloads/${download.title}` : download.path;
    return { fetch: async () => ({ info: () => ({}), path: () => path }) } as unknown as ReturnType<typeof files.config>;
  });
  await documents.open(await documents.download({ fileName: 'invoice.pdf', url: 'https://shop.test/invoice' }));
  expect(files.android.actionViewIntent).toHaveBeenCalledWith('content://downloads/invoice.pdf', 'application/pdf');
});

test('on Android, a failed download resolves to an empty path, because a system notification reports it', async () => {
  jest.mocked(files.config).mockReturnValue({ fetch: () => Promise.reject(new Error('404')) } as never);
  expect(await documents.download({ fileName: 'invoice.pdf', url: 'https://shop.test/invoice' })).toBe('');
});
