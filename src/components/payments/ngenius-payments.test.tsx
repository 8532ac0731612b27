import { act, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { asNgeniusPayload, openNgenius } from '@/features/payments/ngenius';

import { NgeniusPayments } from './ngenius-payments';

test('the card selection is cancelled when the screen below it closes', async () => {
  const { navigation } = await openScreen(NgeniusPayments, 'Review');
  const data = asNgeniusPayload({
    isSavedCardFeatureEnabled: true,
    savedCards: { 0: { id: 9, scheme: {}, maskedPan: '4111******1111' }, 1: null },
  });
  const ended = jest.fn();
  await act(async () => void openNgenius({ sid: '735', data: data ?? {} }).then(ended));
  screen.getByText('4111******1111');
  expect(ended).not.toHaveBeenCalled();
  await act(async () => navigation.goBack());
  expect(ended).toHaveBeenCalledWith(null);
});

test.each([
  ['shows Apple Pay if it is enabled and the server has sent its configuration', { merchantIdentifier: 'merchant.kelvaro' }, 1],
  ['hides Apple Pay if it is enabled without a configuration', undefined, 0],
])('the card selection %s', async (_, applePayConfig, rows) => {
  await openScreen(NgeniusPayments, 'Review');
  await act(async () => void openNgenius({ sid: '735', data: { isApplePayEnabled: true, applePayConfig } }));
  expect(screen.queryAllByText('Apple Pay')).toHaveLength(rows);
});
