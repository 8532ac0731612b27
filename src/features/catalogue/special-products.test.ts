import type { WidgetConfigItem } from '@/core/records/app-init';

import { findSpecialList } from './special-products';

const grill: WidgetConfigItem = { id: '1', unit: 'product', key: 'grill', title: 'Grill night', list: ['7', 5] };
const own = { title: 'Fire', products: ['9'] };

it.each([
  ['the widget before the list of its own', [grill], own, { productIds: ['7', 5], title: 'Grill night' }],
  ['an emptied widget too', [{ ...grill, list: [], title: '' }], own, { productIds: [], title: '' }],
  ['the list of a widget that has none', [{ ...grill, list: null }], { products: ['9'] }, { productIds: ['9'], title: 'Grill night' }],
  ['no widget of another kind', [{ ...grill, unit: 'banner' }], own, { productIds: ['9'], title: 'Fire' }],
  ['a bare list', [], ['3'], { productIds: ['3'], title: '' }],
  ['nothing', null, null, { productIds: [], title: '' }],
])('findSpecialList takes %s', (_, home, ownList, found) => {
  expect(findSpecialList('grill', home && { home }, ownList)).toEqual(found);
});
