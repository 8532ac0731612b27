import { getBannerTarget } from './banner-target';

beforeEach(() => jest.useFakeTimers({ now: 900_000 * 7 + 1 }));
afterEach(() => jest.useRealTimers());

const origin = { analyticsOrigin: 'banner_BigSaleDay' };
const named = { name: 'Big Sale  Day' };

it.each([
  [
    'the key before the id',
    { ...named, url_key: 'salmon', product_id: '3' },
    'IN',
    ['Product', { urlKey: 'salmon', hasUrlKey: 1, ...origin }],
  ],
  [
    'a product before a link',
    { ...named, product_id: '3', target_url: 'x.in' },
    'IN',
    ['Product', { productId: '3', hasUrlKey: 0, ...origin }],
  ],
  [
    'a page, read anew every quarter of an hour',
    { target_url: 'kelvaro.in/fresh' },
    'IN',
    ['WebViewScreen', { url: 'https://kelvaro.in/fresh?_t=7' }],
  ],
  ['a page of the Emirates', { target_url: 'http://a.b/?x=1' }, 'AE', ['WebViewScreen', { url: 'http://a.b/?x=1&_t=7&_c=ae' }]],
  ['the certificates', { target_url: 'https://a.b/antibioticfree', target_category: '4' }, 'OM', ['Certificates', undefined]],
  [
    'a sub-category of the daily store',
    { ...named, target_category_klvd: 'Milk', target_sub_category_klvd: 'Curd' },
    'IN',
    ['Products', { categoryId: 'Milk', subCategoryName: 'Curd', ...origin }],
  ],
  ['a route with a parameter', { target_state: 'app.vip', state_params: 'category%3D12' }, 'IN', ['Vip', { categoryId: '12' }]],
  ['a route whose parameter cannot be read', { target_state: 'orders', state_params: 'a=%' }, 'IN', ['Orders', undefined]],
  ['a special list', { special_product_key: 'deals' }, 'IN', ['SpecialProducts', { key: 'deals', analyticsOrigin: 'banner' }]],
  ['nowhere for a state of three words', { target_state: 'app.my.orders' }, 'IN', [undefined, undefined]],
  ['nowhere without a target', { img: 'a.png' }, 'IN', [undefined, undefined]],
])('a banner leads to %s', (_, banner, country, [name, params]) => {
  const target = getBannerTarget(banner, country as string);
  expect([target?.name, target?.params]).toEqual([name, params]);
});
