import type { WidgetConfigItem } from '@/core/records/app-init';

import { findSpecialList } from './special-products';

const grill: WidgetConfigItem = { id: '1', unit: 'product', key: 'grill', title: 'Grill night', list: ['7', 5] };
const separateList = { title: 'Fire', products: ['9'] };

it.each([
  ['the list of the widget, even if there is also a separate list', [grill], separateList, { productIds: ['7', 5], title: 'Grill night' }],
  ['no products if the list of the widget is empty', [{ ...grill, list: [], title: '' }], separateList, { productIds: [], title: '' }],
  [
    "the separate list if the widget has no list, with the widget's title if the separate list has no title",
    [{ ...grill, list: null }],
    { products: ['9'] },
    { productIds: ['9'], title: 'Grill night' },
  ],
  [
    'the separate list if the widget is not for products',
    [{ ...grill, unit: 'banner' }],
    separateList,
    { productIds: ['9'], title: 'Fire' },
  ],
  ['a separate list that has no title', [], ['3'], { productIds: ['3'], title: '' }],
  ['no products if there is neither a widget nor a separate list', null, null, { productIds: [], title: '' }],
])('findSpecialList returns %s', (_, home, ownList, found) => {
  expect(findSpecialList('grill', home && { home }, ownList)).toEqual(found);
});
