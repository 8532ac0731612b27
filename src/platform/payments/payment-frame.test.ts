import { fireEvent } from '@testing-library/react';

import { openPaymentFrame } from './payment-frame';

test.each([
  ['stays until the payment is over', document, []],
  ['that could not be loaded ends as a failed payment', null, [[expect.objectContaining({ error: true })]]],
])('a payment page %s', (_, contentDocument, reports) => {
  const hear = jest.fn(() => true);
  openPaymentFrame('juspay', '{}', hear);
  const frame = document.body.lastElementChild as HTMLIFrameElement;
  Object.defineProperty(frame, 'contentDocument', { value: contentDocument });
  fireEvent.load(frame);
  expect(hear.mock.calls).toEqual(reports);
  expect(frame.isConnected).toBe(!reports.length);
});
