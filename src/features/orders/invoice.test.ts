import { store } from '@/core/atoms';
import { toastAtom } from '@/design-system/toasts';

import { viewInvoice } from './invoice';

test("an error is shown if the browser can't download an invoice", async () => {
  global.fetch = async () => ({ ok: false, status: 404 }) as Response;
  expect(await viewInvoice({ pdfName: '#512', pdfUrl: 'https://shop.test/invoice' })).toBe('');
  expect(store.get(toastAtom)?.text).toBe('The download failed. Please try again.');
});
