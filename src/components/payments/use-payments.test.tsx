import { act, fireEvent, screen } from '@testing-library/react';
import { Pressable } from 'react-native';

import { openScreen } from '#test/open-screen';
import { untilLinksMayOpen, whilePaying } from '@/state/payment-lock';

import { usePayments } from './use-payments';

const ANSWER = { url: 'https://shop.test/pay/9_100_1/sid/7', pg: 'ccavenuepay' };
function Page() {
  const { proceedToPay } = usePayments();
  return <Pressable testID="pay" onPress={() => void whilePaying(() => proceedToPay(ANSWER))} />;
}

test('a link that comes while an order is sent does not open over the page of the gateway', async () => {
  jest.useFakeTimers();
  const { route } = await openScreen(Page, 'Review', { others: ['CcAvenueScreen'] });
  const open = jest.fn();
  await act(async () => {
    fireEvent.click(screen.getByTestId('pay'));
    void untilLinksMayOpen().then(open);
  });
  expect(route()).toMatchObject({ name: 'CcAvenueScreen', params: { sid: '7' } });
  expect(open).not.toHaveBeenCalled();
  // Nothing waits for ever where that page never came.
  await act(async () => jest.advanceTimersByTime(10_000));
  expect(open).toHaveBeenCalled();
});
