import { QueryClientProvider, useQuery } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react';

import { Queries } from '@/core/constants';
import { GlobalError } from '@/core/errors';
import { queryClient } from '@/state/query-client';
import { PhoneWindow } from '#test/phone-window';

import { GlobalErrorPopup } from './global-error-popup';

test('closing the popup asks for the products again, and their next failure does not bring it back', async () => {
  const load = jest.fn().mockRejectedValue(new GlobalError({ message: 'Unable to connect', actionText: 'Close' }));
  function Products() {
    useQuery({ queryKey: [Queries.CATALOG, 'home'], queryFn: load, retry: false });
    return null;
  }
  render(
    <QueryClientProvider client={queryClient}>
      <Products />
      <GlobalErrorPopup />
    </QueryClientProvider>,
    { wrapper: PhoneWindow },
  );
  await act(async () => fireEvent.click(await screen.findByText('Close')));
  expect([load.mock.calls.length, screen.queryByText('Unable to connect')]).toEqual([2, null]);

  await act(() => queryClient.refetchQueries());
  screen.getByText('Unable to connect');
});
