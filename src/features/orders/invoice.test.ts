import { store } from '@/core/atoms';
import { toastAtom } from '@/design-system/toasts';

import { viewInvoice } from './invoice';

test('a browser says that an invoice could not be downloaded', async () => {
  global.fetch = async () => ({ ok: false, status: 404 }) as Response;
  expect(await viewInvoice({ pdfName: '#512', pdfUrl: 'https://shop.test/invoice' })).toBe('');
  expect(store.get(toastAtom)?.text).toContain('404');
});
