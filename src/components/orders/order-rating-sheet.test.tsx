import { act, fireEvent, render, screen } from '@testing-library/react';
import type { ReactNode } from 'react';

import { requestOrderRating } from '@/state/order-to-rate';

import { OrderRatingSheet } from './order-rating-sheet';

jest.mock('@/design-system/app-sheet', () => ({
  AppSheet: ({ isOpen, children }: { isOpen: boolean; children: ReactNode }) => (isOpen ? children : null),
}));
jest.mock('react-native-safe-area-context', () => ({ useSafeAreaInsets: () => ({ top: 0, bottom: 0 }) }));

const isTicked = (id: string) => screen.getByTestId(id).getAttribute('aria-checked') === 'true';

it('the rating sheet keeps its form data while another screen hides it, but not for the next order', () => {
  render(<OrderRatingSheet />);
  act(() => requestOrderRating({ order_id: '9001' }));
  fireEvent.click(screen.getByTestId('star-4'));
  fireEvent.click(screen.getByTestId('reason-Delivery'));

  act(() => requestOrderRating(null));
  expect(screen.queryByTestId('orderRating')).toBeNull();
  act(() => requestOrderRating({ order_id: '9001' }));
  expect(isTicked('reason-Delivery')).toBe(true);

  act(() => requestOrderRating({ order_id: '9002' }));
  expect(screen.queryByTestId('reason-Delivery')).toBeNull();
});
