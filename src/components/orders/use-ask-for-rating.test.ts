import { act, renderHook } from '@testing-library/react';

import { store } from '@/core/atoms';
import { setShownRatingOrderId } from '@/core/storage';
import { appDataWriteAtom } from '@/state/app-init';
import { useOrderToRate } from '@/state/order-to-rate';

import { useAskForRating } from './use-ask-for-rating';

jest.mock('@react-navigation/native', () => ({ useIsFocused: () => true }));

const toRate = (order_id: string) => store.set(appDataWriteAtom, { data: { rate_order: { order_id } }, merge: false });
const openHome = () =>
  renderHook(() => {
    useAskForRating();
    return useOrderToRate()?.order_id;
  }).result;

test('after the customer has closed the rating sheet, it opens for the next order only when the home screen mounts again', () => {
  toRate('9001');
  const orderToRate = openHome();
  expect(orderToRate.current).toBe('9001');
  act(() => toRate('9002'));
  expect(orderToRate.current).toBe('9002');
  setShownRatingOrderId('9002');
  act(() => toRate('9003'));
  expect(orderToRate.current).toBeUndefined();
  expect(openHome().current).toBe('9003');
  setShownRatingOrderId('9003');
  expect(openHome().current).toBeUndefined();
});
