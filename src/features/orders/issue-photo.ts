import { mutationOptions } from '@tanstack/react-query';

import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { asRecord, asText } from '@/core/records/readers';
import { to, withinTime } from '@/core/result';
import type { Photo } from '@/platform/camera/types';
import { getCustomerId } from '@/state/customer';
import { runMutation } from '@/state/query-client';

const UPLOAD_LIMIT_MS = 60_000;

interface Upload {
  /** Where the photo goes. */
  signedUrl: string;
  /** Where it can be seen from then on. */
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

/** The storage is no server of the shop: it is told nothing but the photo. */
async function uploadImageToS3({ imageData, url }: { imageData: ArrayBuffer; url: string }): Promise<void> {
  const answer = await fetch(url, { method: 'PUT', body: imageData, credentials: 'omit' });
  if (!answer.ok) throw new Error(`The photo could not be stored (${answer.status})`);
}

const signedUrlMutation = mutationOptions({ mutationFn: getSignedUrlApi });

/** Gives the address under which the shop sees the photo; none where the shop has no place for it, which the error popup tells. */
export async function uploadIssuePhoto({ filePath, fileName }: Photo, order: { hash: string; orderId: string }): Promise<string> {
  const [, answer] = await to(runMutation(signedUrlMutation, { filePath: fileName, ...order }));
  if (!answer) return '';
  const imageData = await (await fetch(filePath)).arrayBuffer();
  await withinTime(UPLOAD_LIMIT_MS, uploadImageToS3({ imageData, url: answer.data.signedUrl }));
  return answer.data.imageUrl;
}
