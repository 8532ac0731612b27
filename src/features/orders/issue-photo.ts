import { mutationOptions } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { asRecord, asText } from '@/core/records/readers';
import { to, withTimeout } from '@/core/result';
import type { Photo } from '@/platform/camera/types';
import { getCustomerId } from '@/state/customer';
import { runMutation } from '@/state/query-client';

const UPLOAD_LIMIT_MS = 60_000;
const UPLOAD_FAILED = 'The photo could not be uploaded. Please try again.';

interface Upload {
  /** The URL to upload the photo to. */
  signedUrl: string;
  /** The URL of the photo after the upload. */
  imageUrl: string;
}

export const getSignedUrlApi = ({ filePath, hash, orderId }: { filePath: string; hash: string; orderId: string }) =>
  Api.post({
    baseURL: apiEndpoints.getIssueUploadImageUrl(getCustomerId(), orderId),
    endpoint: '',
    postData: { filePath, hash, uploadFrom: 'report-issue' },
    read: asRecord<{ data: Upload }>({ data: asRecord<Upload>({ signedUrl: asText, imageUrl: asText }, ['signedUrl', 'imageUrl']) }, [
      'data',
    ]),
  });

/** Sends only the photo, without the app's cookies and headers, because the storage is an external service. */
async function uploadImageToS3({ imageData, url }: { imageData: ArrayBuffer; url: string }): Promise<void> {
  const response = await fetch(url, { method: 'PUT', body: imageData, credentials: 'omit' });
  if (!response.ok) throw new Error(`The photo could not be stored (${response.status})`);
}

const signedUrlMutation = mutationOptions({ mutationFn: getSignedUrlApi });

/** Uploads a photo and returns its URL. Returns an empty string if the server sends no upload URL, and throws if the upload fails. */
export async function uploadIssuePhoto({ filePath, fileName }: Photo, order: { hash: string; orderId: string }): Promise<string> {
  const [, response] = await to(runMutation(signedUrlMutation, { filePath: fileName, ...order }));
  if (!response) return '';
  const imageData = await (await fetch(filePath)).arrayBuffer();
  const [cause] = await to(withTimeout(UPLOAD_LIMIT_MS, uploadImageToS3({ imageData, url: response.data.signedUrl })));
  if (cause) throw new Error(UPLOAD_FAILED, { cause });
  return response.data.imageUrl;
}
