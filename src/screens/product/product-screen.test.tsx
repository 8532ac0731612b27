import { act, fireEvent, screen } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/cells';
import { appDataWriteAtom } from '@/state/app-init';
import { customerInfoWriteAtom } from '@/state/customer';

import { ProductScreen } from './product-screen';

test('who asked to be told of one product has not asked for the next', async () => {
  store.set(appDataWriteAtom, { data: { country: 'IN', store_id: '1' }, merge: false });
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  const products = ({ query }: { query: Record<string, string> }) => ({
    data: [{ entity_id: query.url_keys, type_id: 'configurable', name: query.url_keys, url_key: query.url_keys, availabilities: [] }],
  });
  const { navigation } = await openScreen(ProductScreen, 'Product', { params: { urlKey: 'squid', hasUrlKey: 1 }, answers: { '/products': products } });
  const open = (urlKey: string) => act(async () => navigation.navigate('Product', { urlKey, hasUrlKey: 1 }));
  await open('crab');
  await act(async () => fireEvent.click(await screen.findByTestId('notifyMeButton')));
  expect(screen.queryByTestId('notifyMeButton')).toBeNull();
  await open('squid');
  await screen.findByTestId('notifyMeButton');
});

test('a video that is known late stands below what is already shown', async () => {
  store.set(appDataWriteAtom, { data: { country: 'IN', store_id: '1' }, merge: false });
  let tell = (_videos: object[]): void => undefined;
  const answers = {
    '/cooking': new Promise<object[]>((resolve) => (tell = resolve)),
    '/products': { data: [{ entity_id: '1201', type_id: 'simple', name: 'Squid', url_key: 'squid', availabilities: ['1'] }] },
  };
  await openScreen(ProductScreen, 'Product', { params: { urlKey: 'squid', hasUrlKey: 1 }, answers });
  const name = await screen.findByRole('heading', { name: 'Squid' });
  await act(async () => tell([{ product_id: '1201', title: 'Squid', video_link: 'dQw4w9WgXcQ' }]));
  expect(name.parentElement?.contains(await screen.findByTestId('showVideo'))).toBe(false);
});
