import { PermissionsAndroid, Platform } from 'react-native';
import files from 'react-native-blob-util';

import { DOWNLOAD_FAILED, StorageRefusedError, type Documents } from './types';

const MIME = 'application/pdf';
/**
 * Since Android 10 (API level 29), Android's download manager can save to the Downloads folder without a storage permission.
 * It then returns a content URI, with which the app opens the file.
 */
const SCOPED_STORAGE_API_LEVEL = 29;

const hasScopedStorage = (): boolean => Number(Platform.Version) >= SCOPED_STORAGE_API_LEVEL;

async function requestFilePermissions(): Promise<boolean> {
  if (hasScopedStorage()) return true;
  const { WRITE_EXTERNAL_STORAGE } = PermissionsAndroid.PERMISSIONS;
  const result = await PermissionsAndroid.request(WRITE_EXTERNAL_STORAGE).catch(() => '');
  return result === PermissionsAndroid.RESULTS.GRANTED;
}

async function fetchTo(path: string, url: string, options: Parameters<typeof files.config>[0]): Promise<string> {
  const response = await files.config(options).fetch('GET', url);
  // Android's download manager reports no status. If the server returns an error, `fetch` has already rejected.
  const status: number | undefined = response.info().status;
  if (status !== undefined && (status < 200 || status > 299)) {
    await files.fs.unlink(path).catch(() => undefined);
    throw new Error(DOWNLOAD_FAILED, { cause: status });
  }
  return response.path() || path;
}

const androidDocuments: Documents = {
  async download({ fileName, url }) {
    if (!(await requestFilePermissions())) throw new StorageRefusedError();
    const path = `${files.fs.dirs.LegacyDownloadDir}/${fileName}`;
    const target = hasScopedStorage() ? { storeInDownloads: true } : { path, mediaScannable: true };
    const notification = { title: fileName, description: 'Downloading PDF...', mime: MIME, notification: true };
    return fetchTo(path, url, { addAndroidDownloads: { useDownloadManager: true, ...target, ...notification } }).catch(() => '');
  },
  async open(path) {
    // Don't pass a chooser title. With a title, the library starts Android's app chooser in a way that Android rejects.
    // If no app can show the PDF, the customer can still find it through the download notification.
    await files.android.actionViewIntent(path, MIME).catch(() => undefined);
  },
  // The file is in the customer's own Downloads folder, where the app deletes nothing.
  remove: async () => undefined,
};

const iosDocuments: Documents = {
  download({ fileName, url }) {
    const path = `${files.fs.dirs.DocumentDir}/${fileName}`;
    return fetchTo(path, url, { path });
  },
  open: (path) => files.ios.openDocument(path),
  remove: (path) => files.fs.unlink(path),
};

export const documents: Documents = Platform.OS === 'ios' ? iosDocuments : androidDocuments;
