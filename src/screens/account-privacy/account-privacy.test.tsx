import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { appDataWriteAtom } from '@/state/app-init';
import { customerInfoReadAtom, customerInfoWriteAtom } from '@/state/customer';
import { queryClient } from '@/state/query-client';

import { AccountPrivacy } from './account-privacy-screen';
import { DeleteConfirmationScreen } from './delete-confirmation-screen';

// LazyHTML loads its renderer with a dynamic import(), which Jest cannot run here.
jest.mock('@/design-system/lazy-html', () => ({
  plainLinkStyles: {},
  LazyHTML: jest.requireActual('@/design-system/render-html').RenderHTML,
}));

const tap = (testID: string) => act(async () => fireEvent.click(screen.getByTestId(testID)));

beforeAll(() => queryClient.setDefaultOptions({ queries: { ...queryClient.getDefaultOptions().queries, retry: false } }));
beforeEach(() => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  store.set(appDataWriteAtom, { data: { country: 'IN', delete_account: { allow: 1 } }, merge: false });
});

test('the full privacy policy can still be opened after a first request for it has failed', async () => {
  const config = { privacy_policy: '<p>We keep little.</p>', delete_reasons: [] };
  const { respondWith } = await openScreen(AccountPrivacy, 'AccountPrivacy', {
    responses: { '/accountPrivacyConfig': config, '/getPrivacy': { status: 'error' } },
  });
  await screen.findByText('We keep little.');
  await tap('togglePress');
  await screen.findByText('Something went wrong');
  expect(screen.queryByTestId('accountPrivacyModal')).toBeNull();
  respondWith({ '/getPrivacy': { data: '<p>In full.</p>' } });
  await tap('togglePress');
  await screen.findByText('In full.');
});

test('the link to delete the account appears even if the server sends no privacy policy', async () => {
  const { route } = await openScreen(AccountPrivacy, 'AccountPrivacy', {
    responses: { '/accountPrivacyConfig': [] },
    otherRoutes: ['AccountDelete'],
  });
  fireEvent.click(await screen.findByText('Request to delete account'));
  expect(route()?.name).toBe('AccountDelete');
});

const open = (reason: string, response: object) =>
  openScreen(DeleteConfirmationScreen, 'DeleteConfirmationScreen', {
    params: { deleteReason: { id: 9, reason } },
    responses: { '/info': { status: 'error', logged_in: 0 }, '/initiateDeletion': response },
  });

test('the reason "Other" requires feedback, and closing the message about the deletion opens the home screen', async () => {
  const { requestsTo, route } = await open('OTHER', { text: 'Gone in 30 days' });
  const button = screen.getByTestId('subscribeButton');
  const field = screen.getByPlaceholderText('Please share your feedback');
  fireEvent.change(field, { target: { value: '  ' } });
  expect(button.getAttribute('aria-disabled')).toBe('true');
  fireEvent.change(field, { target: { value: ' Too far ' } });
  await tap('subscribeButton');
  await tap('okButton');
  await screen.findByText('Gone in 30 days');
  expect(requestsTo('/initiateDeletion')[0]?.form).toEqual({ feedback: 'Too far', reasonId: '9' });
  expect(store.get(customerInfoReadAtom)).toBeNull();
  await tap('closeButton');
  expect(route()?.name).toBe('HomeTab');
});

test.each([
  ['signs out the customer, even if the server sends no message', {}, 'DeleteConfirmationScreen', false],
  [
    'opens the home screen if there is no response, but the customer is no longer signed in on the server',
    new Error('lost'),
    'HomeTab',
    false,
  ],
  ['changes nothing if the server rejects the request', { status: 'error', message: 'Not now' }, 'DeleteConfirmationScreen', true],
])('deleting the account %s', async (_what, response, name, isSignedIn) => {
  const { requestsTo, route } = await open('I moved', response);
  await tap('subscribeButton');
  await tap('okButton');
  await waitFor(() => expect(requestsTo('/initiateDeletion')).toHaveLength(1));
  await waitFor(() => expect(route()?.name).toBe(name));
  expect(Boolean(store.get(customerInfoReadAtom))).toBe(isSignedIn);
});
