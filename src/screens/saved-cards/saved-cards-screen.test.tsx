import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { customerInfoWriteAtom } from '@/state/customer';
import { globalErrorReadAtom } from '@/state/global-error';

import { SavedCardsScreen } from './saved-cards-screen';

const tap = (testID: string) => act(async () => fireEvent.click(screen.getByTestId(testID)));

test.each([
  ['disappears once the server has removed it', { status: 'success' }, 'Your card has been successfully removed.', false],
  ['stays in the list if the server has not removed it yet', { status: 'pending', message: 'Try later' }, 'Try later', true],
  ['stays in the list if the server rejects the removal', { status: 'error', message: 'Not now' }, 'Not now', true],
])('a saved card %s', async (_, response, message, stays) => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  const cards = { data: [{ card_id: '9', scheme: 'VISA', card_no: '4111 **** **** 1111' }] };
  const { requestsTo } = await openScreen(SavedCardsScreen, 'SavedCards', {
    responses: { '/getSavedCards': cards, '/deleteSavedCard': response },
  });
  await screen.findByText('VISA');
  await tap('removeCard-9');
  await tap('cancelButton');
  expect(requestsTo('/deleteSavedCard')).toEqual([]);
  await tap('removeCard-9');
  await tap('okButton');
  await screen.findByText(message);
  expect(requestsTo('/deleteSavedCard')[0]?.form).toEqual({ card_id: '9' });
  expect(screen.queryByText('No cards available.')).toEqual(stays ? null : expect.anything());
});

test('a connection error while removing a card opens the error popup', async () => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  const cards = { data: [{ card_id: '9', card_no: '4111 **** **** 1111' }] };
  await openScreen(SavedCardsScreen, 'SavedCards', { responses: { '/getSavedCards': cards, '/deleteSavedCard': new Error('lost') } });
  await screen.findByTestId('removeCard-9');
  await tap('removeCard-9');
  await tap('okButton');
  expect(store.get(globalErrorReadAtom)?.message).toBeTruthy();
});

test('an invalid response for the saved cards shows an error instead of an empty list', async () => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  const { respondWith } = await openScreen(SavedCardsScreen, 'SavedCards', { responses: { '/getSavedCards': { data: 'none' } } });
  await screen.findByText('Something went wrong', {}, { timeout: 15_000 });
  respondWith({ '/getSavedCards': { data: [] } });
  await tap('retry');
  await screen.findByText('No cards available.');
});
