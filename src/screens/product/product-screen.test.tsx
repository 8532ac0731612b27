import { act, fireEvent, screen, waitFor } from '@testing-library/react';

import { openScreen } from '#test/open-screen';
import { Analytics } from '@/analytics/analytics';
import { store } from '@/core/atoms';
import { appDataWriteAtom } from '@/state/app-init';
import { customerInfoWriteAtom } from '@/state/customer';

import { ProductScreen } from './product-screen';

const appData = { country: 'IN', city: 'Bengaluru', store_id: '1' };

test('a request to be notified about one sold-out product does not hide the notification button of other products', async () => {
  store.set(appDataWriteAtom, { data: appData, merge: false });
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7' });
  const products = ({ query }: { query: Record<string, string> }) => ({
    data: [{ entity_id: query.url_keys, type_id: 'configurable', name: query.url_keys, url_key: query.url_keys, availabilities: [] }],
  });
  const { navigation } = await openScreen(ProductScreen, 'Product', {
    params: { urlKey: 'squid', hasUrlKey: 1 },
    responses: { '/products': products },
  });
  const open = (urlKey: string) => act(async () => navigation.navigate('Product', { urlKey, hasUrlKey: 1 }));
  await open('crab');
  await act(async () => fireEvent.click(await screen.findByTestId('notifyMeButton')));
  expect(screen.queryByTestId('notifyMeButton')).toBeNull();
  await open('squid');
  await screen.findByTestId('notifyMeButton');
});

test('a product screen opened by a link waits for the init response, and logs the product view before the variants have loaded', async () => {
  store.set(appDataWriteAtom, { data: null, merge: false });
  const parent = {
    entity_id: '1201',
    type_id: 'simple',
    name: 'Squid',
    url_key: 'squid',
    availabilities: ['1'],
    child_products: ['a'],
    available_children: ['a', 'b'],
  };
  const never = new Promise(() => undefined);
  const responses = {
    '/init': never,
    '/products': ({ query }: { query: Record<string, string> }) => (query.url_keys ? { data: [parent] } : never),
  };
  const seen = jest.spyOn(Analytics, 'trackViewProduct');
  const { requestsTo } = await openScreen(ProductScreen, 'Product', { params: { urlKey: 'squid', hasUrlKey: 1 }, responses });
  expect([...requestsTo('/products'), ...requestsTo('/recommendations')]).toEqual([]);
  await act(async () => store.set(appDataWriteAtom, { data: appData, merge: false }));
  await waitFor(() => expect(seen).toHaveBeenCalledTimes(1));
  expect(requestsTo('/products')[0]?.query).toMatchObject({ store_id: '1', url_keys: 'squid' });
  // The videos are requested early. A video link that appeared later would move the tabs just as the customer taps them.
  expect(requestsTo('/cooking')).toHaveLength(1);
});

test('the link to the cooking video shows while the cooking instructions of other products are still loading', async () => {
  store.set(appDataWriteAtom, { data: appData, merge: false });
  const squid = { entity_id: '1201', type_id: 'simple', name: 'Squid', url_key: 'squid', availabilities: ['1'] };
  const responses = {
    '/cooking': [{ product_id: '1201', title: 'Squid', video_link: 'dQw4w9WgXcQ' }],
    '/products': ({ query }: { query: Record<string, string> }) => (query.url_keys ? { data: [squid] } : new Promise(() => undefined)),
  };
  await openScreen(ProductScreen, 'Product', { params: { urlKey: 'squid', hasUrlKey: 1 }, responses });
  await screen.findByTestId('showVideo');
});
