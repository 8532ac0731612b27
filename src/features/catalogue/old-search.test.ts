import type { ProductModel } from '@/core/records/product';

import { getNextOffset, listFoundProducts } from './old-search';

const product = (entity_id: string, in_stock = true) => ({ entity_id, in_stock }) as ProductModel;

it('the old search lists each product once, and sold-out products only after the last page has loaded', () => {
  const pages = [{ products: [product('1'), product('2', false)] }, { products: [product('3'), product('1')] }];
  const ids = (isComplete: boolean) => listFoundProducts(pages, isComplete).map(({ entity_id }) => entity_id);
  expect(ids(false)).toEqual(['1', '3']);
  expect(ids(true)).toEqual(['1', '3', '2']);
});

it.each([
  ['the offset of the next page if there are more results', { currentPageSize: 50, totalSize: 120, from: 50 }, 100],
  ['undefined after a page with all results', { currentPageSize: 50, totalSize: 50, from: 0 }, undefined],
  ['undefined after an empty page', { currentPageSize: 0, totalSize: 120, from: 150 }, undefined],
])('getNextOffset returns %s', (_, page, next) => expect(getNextOffset(page)).toBe(next));
