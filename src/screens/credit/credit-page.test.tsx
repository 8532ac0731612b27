/*
 * Tests the Kelcoin and store credit screens from mocked server responses to the rendered page.
 * Each test passes its first responses to openScreen and, where a retry or refetch matters, swaps
 * them with respondWith before the next request goes out. The customer and the country live in the
 * shared store and are set before each test, so a test for another country has to set it before it
 * opens the screen.
 */
import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { getCreditTransactionsQueryKey } from '@/features/account/credit-transactions';
import { appDataWriteAtom } from '@/state/app-init';
import { customerInfoWriteAtom } from '@/state/customer';
import { queryClient } from '@/state/query-client';

import { KelcoinScreen } from './kelcoin-screen';
import { StoreCreditScreen } from './store-credit-screen';

/**
 * The ids ascend from 5, so transactions(6) yields Order 5 to Order 10, and the first test expects
 * them on screen in descending order. The expiry date is a single space, which must not produce an
 * "Expires" line.
 */
const transactions = (count: number) =>
  Array.from({ length: count }, (_, index) => ({
    transaction_id: String(index + 5),
    comment: `Order ${index + 5}`,
    credit: '12.50',
    debit: '0.00',
    expiry_date: ' ',
  }));
const shown = () => screen.queryAllByText(/^Order /).map(({ textContent }) => textContent);
const tap = (testID: string) => act(async () => fireEvent.click(screen.getByTestId(testID)));

// Without retries, a failed query reaches its error state at once and the retry button can appear.
// The existing query defaults are spread in because setDefaultOptions replaces the options it is
// given.
beforeAll(() => queryClient.setDefaultOptions({ queries: { ...queryClient.getDefaultOptions().queries, retry: false } }));
beforeEach(() => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  store.set(appDataWriteAtom, { data: { country: 'IN' }, merge: false });
});

test('shows the five newest transactions, and the others after a tap on "View All"', async () => {
  const balance = { status: 'success', kelmerit: { balance: '120.50' } };
  await openScreen(KelcoinScreen, 'Kelcoin', { responses: { '/kelmerit': { transactions: transactions(6) }, '/getCreditInfo': balance } });
  await screen.findByText('120.5');
  expect(shown()).toEqual(['Order 10', 'Order 9', 'Order 8', 'Order 7', 'Order 6']);
  await tap('toggleTransactions');
  expect(shown()).toHaveLength(6);
  expect(screen.queryByText(/Expires/)).toBeNull();
});

test('shows no balance if its request has failed, and loads it on retry', async () => {
  const { respondWith } = await openScreen(KelcoinScreen, 'Kelcoin', {
    responses: { '/kelmerit': { transactions: [] }, '/getCreditInfo': { status: 'error' } },
  });
  await screen.findByTestId('retry');
  // A failed balance must not look like an empty wallet, so not even a zero may appear.
  expect(screen.getByTestId('kelcoinInfo').textContent).not.toContain('0');
  respondWith({ '/getCreditInfo': { status: 'success', kelmerit: { balance: 500 } } });
  await tap('retry');
  await screen.findByText('500');
});

// The second case has no error status, but its transactions are text instead of a list, which has
// to count as a failure too.
test.each([{ status: 'error' }, { transactions: 'none' }])(
  'a retry button appears if the first response is %j, but a later error keeps the loaded transactions visible',
  async (failure) => {
    const { respondWith } = await openScreen(KelcoinScreen, 'Kelcoin', { responses: { '/kelmerit': failure } });
    await screen.findByTestId('retry');
    respondWith({ '/kelmerit': { transactions: transactions(1) } });
    await tap('retry');
    await screen.findByText('Order 5');
    respondWith({ '/kelmerit': { status: 'error' } });
    // This refetch fails while the earlier transactions are still cached, so the list must stay
    // and not give way to an error page.
    await act(async () => queryClient.refetchQueries({ queryKey: getCreditTransactionsQueryKey('kelmerit') }));
    expect(shown()).toEqual(['Order 5']);
  },
);

test('a wallet without transactions still shows the FAQ link', async () => {
  await openScreen(KelcoinScreen, 'Kelcoin', { responses: { '/kelmerit': { faq_url: 'https://k.test/faq' } } });
  await screen.findByTestId('creditFaq');
  expect(screen.queryByText(/recent transactions/)).toBeNull();
  expect(screen.queryByTestId('retry')).toBeNull();
});

// Each row holds the country, the URL in the response and the URL that must open. The parameter is
// joined with "&" or "?" as the URL requires, and is not added twice.
test.each([
  ['IN', 'https://k.test/faq?x=1', 'https://k.test/faq?x=1'],
  ['OM', 'https://k.test/faq?x=1', 'https://k.test/faq?x=1&_c=ae'],
  ['AE', 'https://k.test/faq', 'https://k.test/faq?_c=ae'],
  ['AE', 'https://k.test/faq?_c=ae&y=2', 'https://k.test/faq?_c=ae&y=2'],
])('for country %s, the store credit screen opens the FAQ page %s as %s', async (country, faq_url, url) => {
  store.set(appDataWriteAtom, { data: { country }, merge: false });
  const { route } = await openScreen(StoreCreditScreen, 'StoreCredit', {
    responses: { '/storecredit': { transactions: [], faq_url } },
    otherRoutes: ['WebViewScreen'],
  });
  await screen.findByTestId('creditFaq');
  await tap('creditFaq');
  expect(route()).toMatchObject({ name: 'WebViewScreen', params: { url } });
});
