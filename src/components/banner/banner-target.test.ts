/*
 * Checks the route name and parameters that `getBannerTarget` returns for each kind of banner,
 * including the order of precedence and invalid targets.
 */
import { getBannerTarget } from './banner-target';

// Sets the clock 1 ms into a 15-minute period: 6,300,001 / 900,000 rounds down to 7, hence `_t=7`
// in the expected URLs.
beforeEach(() => jest.useFakeTimers({ now: 900_000 * 7 + 1 }));
afterEach(() => jest.useRealTimers());

const origin = { analyticsOrigin: 'banner_BigSaleDay' };
/**
 * The two adjacent spaces check that the analytics origin drops all of them.
 */
const named = { name: 'Big Sale  Day' };

// Each row holds the end of the test title, the banner, the country code and the expected name and
// parameters. In the row for invalid parameters, "a=%" makes `decodeURIComponent` throw, so the
// route keeps its name but gets no parameters.
it.each([
  [
    'a product by its URL key rather than its ID',
    { ...named, url_key: 'salmon', product_id: '3' },
    'IN',
    ['Product', { urlKey: 'salmon', hasUrlKey: 1, ...origin }],
  ],
  [
    'a product rather than a web page',
    { ...named, product_id: '3', target_url: 'x.in' },
    'IN',
    ['Product', { productId: '3', hasUrlKey: 0, ...origin }],
  ],
  [
    'a web page, which is cached for at most 15 minutes',
    { target_url: 'kelvaro.in/fresh' },
    'IN',
    ['WebViewScreen', { url: 'https://kelvaro.in/fresh?_t=7' }],
  ],
  [
    'a web page in its version for the UAE',
    { target_url: 'http://a.b/?x=1' },
    'AE',
    ['WebViewScreen', { url: 'http://a.b/?x=1&_t=7&_c=ae' }],
  ],
  ['the certificates screen', { target_url: 'https://a.b/antibioticfree', target_category: '4' }, 'OM', ['Certificates', undefined]],
  [
    'a subcategory of KLV Daily',
    { ...named, target_category_klvd: 'Milk', target_sub_category_klvd: 'Curd' },
    'IN',
    ['Products', { categoryId: 'Milk', subCategoryName: 'Curd', ...origin }],
  ],
  ['a screen with a parameter', { target_state: 'app.vip', state_params: 'category%3D12' }, 'IN', ['Vip', { categoryId: '12' }]],
  ['a screen without parameters if they are invalid', { target_state: 'orders', state_params: 'a=%' }, 'IN', ['Orders', undefined]],
  ['a list of special products', { special_product_key: 'deals' }, 'IN', ['SpecialProducts', { key: 'deals', analyticsOrigin: 'banner' }]],
  ['nothing if its `target_state` has three parts', { target_state: 'app.my.orders' }, 'IN', [undefined, undefined]],
  ['nothing without a target', { img: 'a.png' }, 'IN', [undefined, undefined]],
])('a banner opens %s', (_, banner, country, [name, params]) => {
  const target = getBannerTarget(banner, country as string);
  // Optional chaining turns a missing target into two undefined values, so rows without a route
  // fit the same table.
  expect([target?.name, target?.params]).toEqual([name, params]);
});
