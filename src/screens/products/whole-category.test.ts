import { renderHook } from '@testing-library/react';

import type { ProductModel } from '@/core/records/product';

import { useWholeCategoryProducts } from './whole-category';

const [mullet, sole, thigh] = ['mullet', 'sole', 'thigh'].map((entity_id) => ({ entity_id }) as ProductModel);
const fish = { category: { id: 'fish' }, subCategoryId: '', products: [mullet, sole] as ProductModel[] };
const chicken = { category: { id: 'chicken' }, subCategoryId: '', products: [thigh] as ProductModel[] };

it('for a sold-out subcategory, useWholeCategoryProducts() returns the loaded products of its category, never those of another category', () => {
  let renderCount = 0;
  const useCounted = (list: typeof fish) => {
    renderCount += 1;
    return useWholeCategoryProducts(list);
  };
  const { result, rerender } = renderHook(useCounted, { initialProps: fish });
  expect(renderCount).toBe(1);
  rerender({ ...fish, subCategoryId: '41', products: [] });
  expect(result.current).toEqual([mullet, sole]);
  rerender({ ...chicken, subCategoryId: '51', products: [] });
  expect(result.current).toEqual([]);
  rerender(chicken);
  rerender({ ...chicken, subCategoryId: '51', products: [] });
  expect(result.current).toEqual([thigh]);
});
