import { generatePayloadForIsEmptyCategory, markNonEmptyCategories } from './non-empty-categories';

const map = {
  fish: { id: 'fish', active: 1, categories: [41] },
  crab: { id: 'crab', active: 1, categories: [42], price: { lt: 500 } },
  deal: { id: 'deal', active: 1, products: ['7'] },
  old: { id: 'old', active: 0, categories: [43] },
};

it('categories are hidden if the server reports that they have no products', () => {
  expect(generatePayloadForIsEmptyCategory(map)).toEqual({
    fish: { cat_id: [41] },
    crab: { cat_id: [42], price_range: '0,500', vohp: '0' },
  });
  const active = (data?: Record<string, unknown>) =>
    Object.values(markNonEmptyCategories(map, { data }) ?? {}).flatMap(({ id, active: isActive }) => (isActive ? [id] : []));
  expect(active({ fish: true, crab: false })).toEqual(['fish', 'deal']);
  // Without data in the response, no category counts as empty.
  for (const emptyData of [undefined, {}]) expect(active(emptyData)).toEqual(['fish', 'crab', 'deal']);
});
