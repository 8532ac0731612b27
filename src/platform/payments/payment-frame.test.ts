import { fireEvent } from '@testing-library/react';

import { openPaymentFrame } from './payment-frame';

test.each([
  ['stays open after it has loaded', document, []],
  ['that fails to load counts as a failed payment', null, [[expect.objectContaining({ error: true })]]],
])('a payment page %s', (_, contentDocument, reports) => {
  const hear = jest.fn(() => true);
  openPaymentFrame('juspay', '{}', hear);
  const frame = document.body.lastElementChild as HTMLIFrameElement;
  Object.defineProperty(frame, 'contentDocument', { value: contentDocument });
  fireEvent.load(frame);
  expect(hear.mock.calls).toEqual(reports);
  expect(frame.isConnected).toBe(!reports.length);
});
