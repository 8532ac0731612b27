import { screen } from '@testing-library/react';
import { Text } from 'react-native';

import { openScreen } from '#test/open-screen';
import { store } from '@/core/atoms';
import { appDataWriteAtom } from '@/state/app-init';
import { categoryMapWriteAtom } from '@/state/categories';

import { useProductList } from './use-product-list';

const product = (entity_id: string, type_id = 'simple') => ({
  entity_id,
  type_id,
  name: entity_id,
  url_key: entity_id,
  availabilities: ['1'],
});
function List() {
  const { products, isEmpty } = useProductList({ categoryId: '4' });
  return <Text>{isEmpty ? 'none' : products.map(({ name }) => name).join()}</Text>;
}

it.each([
  [
    'skips pages that contain only hidden products',
    'sole',
    [[product('a', 'configurable')], [product('b', 'configurable')], [product('sole')]],
  ],
  ['is empty if all of its products are hidden', 'none', [[product('a', 'configurable')], []]],
])('a product list %s', async (_, shown, pages) => {
  store.set(appDataWriteAtom, {
    data: { country: 'IN', store_id: '1', catalog_service_config: { catalog_page_size_v2: 1 } },
    merge: false,
  });
  store.set(categoryMapWriteAtom, { 4: { id: '4', active: 1, categories: [41] } });
  const { requestsTo } = await openScreen(List, 'Terms', {
    responses: { '/products': ({ query }: { query: { from?: string } }) => ({ data: pages[Number(query.from ?? 0)] }) },
  });
  await screen.findByText(shown);
  expect(requestsTo('/products')).toHaveLength(pages.length);
});
