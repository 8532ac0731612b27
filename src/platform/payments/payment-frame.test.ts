import { fireEvent } from '@testing-library/react';

import { openPaymentFrame } from './payment-frame';

test.each([
  ['stays open after it has loaded', document, []],
  ['that fails to load counts as a failed payment', null, [[expect.objectContaining({ error: true })]]],
])('a payment page %s', (_, contentDocument, reports) => {
  const handleReport = jest.fn(() => true);
  openPaymentFrame('juspay', '{}', handleReport);
  const frame = document.body.lastElementChild as HTMLIFrameElement;
  Object.defineProperty(frame, 'contentDocument', { value: contentDocument });
  fireEvent.load(frame);
  expect(handleReport.mock.calls).toEqual(reports);
  expect(frame.isConnected).toBe(!reports.length);
});
