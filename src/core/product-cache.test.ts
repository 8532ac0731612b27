import { ProductCache } from './product-cache';
import type { ProductModel } from './records/product';

const prawns = {
  entity_id: '12',
  name: 'Prawns',
  name_alias: 'Jhinga',
  name_tamil: 'Eral',
  url_key: 'prawns',
  own_url_key: 'prawns-large',
} as unknown as ProductModel;

test('returns products by ID, as copies that can be changed safely', () => {
  const cache = new ProductCache();
  expect(cache.getItem('12')).toBeNull();
  expect(cache.getUrlKey('12')).toBeUndefined();

  cache.cacheItem(null);
  cache.cacheItem(prawns);
  const copy = cache.getItem(12);
  expect(copy).toMatchObject({ name: 'Prawns', name_alias: 'Jhinga', localizedNames: { name_tamil: 'Eral' } });
  expect(copy?.localizedNames).not.toHaveProperty('name_alias');
  expect(cache.getUrlKey('12')).toBe('prawns-large');

  if (copy) copy.localizedNames.name_tamil = 'changed';
  expect(cache.getItem('12')?.localizedNames).toEqual({ name_tamil: 'Eral' });

  cache.cacheItem({ ...prawns, own_url_key: undefined, spice_level: 2 });
  expect(cache.getItem('12')).toMatchObject({ url_key: 'prawns', spice_level: 2 });
});
