import { act, screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { appDataWriteAtom } from '@/state/app-init';
import { customerInfoWriteAtom } from '@/state/customer';

import { WidgetPage } from './widget-page';

jest.mock('./product-widget', () => ({
  ProductWidget: ({ widget }: { widget: { title?: string } }) => {
    if (widget.title === 'Broken') throw new Error('no list');
    return widget.title;
  },
}));

// Jest doesn't support the dynamic import that loads this component.
jest.mock('@/design-system/lazy-html', () => ({ LazyHTML: ({ body }: { body: string }) => body }));

it('the widget page skips widgets that are unknown or unavailable, or that fail to render', async () => {
  const silent = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const product = (title: string, more: object = {}) => ({ unit: 'product', type: 'slider', title, id: title, ...more });
  const home = [
    product('First'),
    { unit: 'hologram', title: 'Unknown', id: 'Unknown' },
    product('Broken'),
    product('Over', { end_time: '2020-01-01 00:00:00' }),
    product('Elsewhere', { localities: ['Atlantis'] }),
    product('Last'),
  ];
  store.set(appDataWriteAtom, { data: { country: 'IN', widget_config: { home } }, merge: false });
  await openScreen(() => <WidgetPage page="home" />, 'Terms');
  expect(screen.getByTestId('page-home').textContent).toBe('FirstLast');
  silent.mockRestore();
});

it('the widget page refetches banners until their refresh hours end, even while they are scrolled out of view', async () => {
  jest.useFakeTimers({ now: new Date(2026, 0, 1, 17, 48) });
  const above = Array.from({ length: 20 }, (_, place) => ({ unit: 'product', type: 'slider', title: 'Fish', id: String(place) }));
  const home = [...above, { unit: 'banner', type: 'slider', key: 'banner_list', id: 'Banners' }];
  const hours = [{ type: 'banner', active: 1, interval: 300, start_time: '9:00', end_time: '18:00' }];
  store.set(appDataWriteAtom, {
    data: { country: 'IN', city: 'Pune', widget_config: { home }, banner_list: [{ img: 'a.png' }], refresh_banners_config: hours } as never,
    merge: false,
  });
  const { requestsTo } = await openScreen(() => <WidgetPage page="home" />, 'Terms');
  expect(screen.queryByTestId('bannerPress')).toBeNull();
  await act(() => jest.advanceTimersByTimeAsync(1_800_000));
  expect(requestsTo('/getBanners/city/Pune/type/banner')).toHaveLength(2);
  jest.useRealTimers();
});

it.each([
  ['are shown if there are any', '40.00', 1],
  ['are hidden if the balance is 0', '0', 0],
])('the Kelcoins in the notice widget %s', async (_, balance, count) => {
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7', kelmerit_message_v2: 'You have 40 Kelcoins' });
  store.set(appDataWriteAtom, {
    data: { country: 'IN', widget_config: { home: [{ unit: 'notice', key: 'kelmerit_message', id: 'Wallet' }] } },
    merge: false,
  });
  const { requestsTo } = await openScreen(() => <WidgetPage page="home" />, 'Terms', {
    responses: { '/getCreditInfo': { status: 'success', kelmerit: { balance } } },
  });
  await waitFor(() => expect(screen.queryAllByText(/40 Kelcoins/)).toHaveLength(count));
  expect(requestsTo('/getCreditInfo')).toHaveLength(1);
});
