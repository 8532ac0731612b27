import { linking } from './linking';

type Route = { name: string; params?: object; state?: { routes: Route[] } };

function opened(link: string) {
  let route = linking.getStateFromPath?.(link, linking.config as never)?.routes.at(-1) as Route | undefined;
  while (route?.state) route = route.state.routes.at(-1);
  return route && [route.name, route.params ?? {}];
}

it.each([
  ['a page of the web site', '/seer-fish-steaks.html?city=Bengaluru', ['Product', { urlKey: 'seer-fish-steaks' }]],
  ['a word of the app', 'app.products?category=4', ['Products', { categoryId: '4' }]],
  ['a category with a sign in its name', 'app.products?category=Fish & Meat&utm=x', ['Products', { categoryId: 'Fish & Meat' }]],
  ['a tab', '/mobile/app/favorites', ['Favorites', {}]],
  ['the wallet', '/customer/kelmerit', ['Kelcoin', {}]],
])('opens %s', (_, link, [name, params]) => {
  expect(opened(link as string)).toEqual([name, expect.objectContaining(params as object)]);
});

it('opens nothing for the home address or a text that cannot be read', () => {
  for (const link of ['', '/', '/mobile/app', '/%E0%A4%A.html%']) expect(() => opened(link)).not.toThrow();
  expect(opened('/')).toBeUndefined();
});
