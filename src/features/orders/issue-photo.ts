import { Api } from '@/core/api';
import { apiEndpoints } from '@/core/api-endpoints';
import { asRecord, asText } from '@/core/records/readers';
import { withinTime } from '@/core/result';
import type { Photo } from '@/platform/camera/types';
import { getCustomerId } from '@/state/customer';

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
    read: asRecord<{ data: Upload }>({ data: asRecord<Upload>({ signedUrl: asText, imageUrl: asText }, ['signedUrl', 'imageUrl']) }, ['data']),
  });

/** The storage is no server of the shop: it is told nothing but the photo. */
async function uploadImageToS3({ imageData, url }: { imageData: ArrayBuffer; url: string }): Promise<void> {
  const answer = await fetch(url, { method: 'PUT', body: imageData, credentials: 'omit' });
  if (!answer.ok) throw new Error(`The photo could not be stored (${answer.status})`);
}

/** Gives the address under which the shop sees the photo. */
export async function uploadIssuePhoto({ filePath, fileName }: Photo, order: { hash: string; orderId: string }): Promise<string> {
  const imageData = await (await fetch(filePath)).arrayBuffer();
  const { data } = await getSignedUrlApi({ filePath: fileName, ...order });
  await withinTime(UPLOAD_LIMIT_MS, uploadImageToS3({ imageData, url: data.signedUrl }));
  return data.imageUrl;
}
