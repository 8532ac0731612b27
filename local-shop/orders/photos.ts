/*
 * Takes photos for orders and holds them in memory. One route checks that the order exists and
 * hands out an upload URL with a random signature, a PUT to that URL fills in the bytes, and a GET
 * returns them under the same ID. The shared `photos` map links these steps: an entry starts
 * without bytes and isn't served until its upload has finished.
 */
import { randomUUID } from 'node:crypto';

import { ErrorResponse, formOf } from '../requests';
import { allSessions, originOf, type ShopApp } from '../session';
import { ordersOf } from './list';

type Photo = { signature: string; bytes?: Uint8Array<ArrayBuffer>; type: string };

const MAX_PHOTOS = 50;
const MAX_PHOTO_BYTES = 15_000_000;

/** Photos of reported issues. If there are too many, the oldest are deleted. */
const photos = new Map<string, Photo>();

/**
 * Returns whether an order belongs to a customer. Searches all sessions, because the upload request needs no sign-in. If the app
 * sends a `hash`, it must be the secret key of the order.
 */
function hasOrder(customerId: string, orderId: string, hash: string): boolean {
  for (const { knownCustomers } of allSessions()) {
    for (const customer of knownCustomers.values()) {
      // An empty `hash` skips the key check, so the two IDs alone decide.
      const isFound =
        customer.id === customerId && ordersOf(customer).some(({ order }) => order.id === orderId && (!hash || order.secretKey === hash));
      if (isFound) return true;
    }
  }
  return false;
}

export function photoRoutes(app: ShopApp) {
  app.post('/customers/:customerId/orders/:id/document/generate-signed-url', async (c) => {
    const { hash } = await formOf(c, ['filePath', 'hash', 'uploadFrom=report-issue']);
    if (!hasOrder(c.req.param('customerId'), c.req.param('id'), hash)) throw new ErrorResponse('Order not found');
    const id = randomUUID();
    const signature = randomUUID();
    photos.set(id, { signature, type: '' });
    // A Map keeps insertion order, so the first key is the oldest entry. With 50 photos stored,
    // the new one makes 51 and the first is deleted.
    const oldest = photos.keys().next().value;
    if (photos.size > MAX_PHOTOS && oldest !== undefined) photos.delete(oldest);
    return c.json({ data: { signedUrl: `${originOf(c)}/upload/${id}?sig=${signature}`, imageUrl: `${originOf(c)}/files/${id}.jpg` } });
  });

  app.put('/upload/:id', async (c) => {
    const photo = photos.get(c.req.param('id'));
    if (!photo || photo.signature !== c.req.query('sig')) return c.text('This URL is no longer valid', 403);
    // This refuses a large upload before its body is read. A missing header counts as 0, so the
    // real length is checked again below.
    if (Number(c.req.header('content-length') ?? 0) > MAX_PHOTO_BYTES) return c.text('This photo is too large', 413);
    const bytes = new Uint8Array(await c.req.arrayBuffer());
    if (!bytes.length || bytes.length > MAX_PHOTO_BYTES) return c.text('The photo is empty or too large', 400);
    const type = c.req.header('content-type') ?? '';
    // Any other type, even "image/png" followed by parameters, is stored as JPEG.
    Object.assign(photo, { bytes, type: /^image\/(png|jpeg|webp|heic)$/.test(type) ? type : 'image/jpeg' });
    return c.body(null, 200);
  });

  app.get('/files/:file', (c) => {
    const photo = photos.get(c.req.param('file').replace(/\.jpg$/, ''));
    return photo?.bytes ? c.body(photo.bytes, 200, { 'content-type': photo.type }) : c.notFound();
  });
}
