import { fireEvent, render, screen } from '@testing-library/react';
import { act } from 'react';

import { store } from '@/core/atoms';
import { GlobalError } from '@/core/errors';
import { globalErrorWriteAtom } from '@/state/global-error';
import { PhoneWindow } from '#test/phone-window';

import { GlobalErrorPopup } from './global-error-popup';

test.each([
  ['with its own texts', { title: 'Cart', message: 'Sold out', actionText: 'Close' }, ['Cart', 'Sold out', 'Close']],
  ['without texts', new GlobalError(), ['Kelvaro', 'Something went wrong', 'Ok']],
  ['that is not a GlobalError', new Error('Sold out'), ['Kelvaro', 'Sold out', 'Ok']],
])('GlobalErrorPopup shows an error %s until the customer closes it', async (_what, error, texts) => {
  render(<GlobalErrorPopup />, { wrapper: PhoneWindow });
  // The last error replaces earlier ones.
  await act(async () => store.set(globalErrorWriteAtom, { message: 'An earlier error' }));
  await act(async () => store.set(globalErrorWriteAtom, error));
  for (const text of texts) await screen.findByText(text);
  await act(async () => fireEvent.click(screen.getByTestId('closeButton')));
  expect(screen.queryByText(texts[1] ?? '')).toBeNull();
});
