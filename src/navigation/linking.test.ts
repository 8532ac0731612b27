/*
 * Checks which screen and parameters a link leads to, by running links through the `linking`
 * object as React Navigation would. Most tests use opened(), which reduces the resulting
 * navigation state to a name and parameters. The others cover the way back from a screen to its
 * URL, links that arrive before a delivery location is known, and the conversion of web links for
 * iOS. The stored city decides whether links open at all, so it is set again before each test.
 */
import { waitFor } from '@testing-library/react';

import { linkDomains } from '@/core/link-domains';
import { convertMWebUrlToCustomUrlScheme } from '@/features/launch/open-link';
import { setAppInfo } from '@/features/location/location-state';
import { links } from '@/platform/links';

import { linking } from './linking';

type Route = { name: string; params?: object; state?: { routes: Route[] } };

/**
 * Returns the name and parameters of the screen that a link opens, or undefined if it opens none.
 * The configuration puts HomeTab below other screens, so the last route is the one that the link
 * asked for.
 */
function opened(link: string) {
  let route = linking.getStateFromPath?.(link, linking.config as never)?.routes.at(-1) as Route | undefined;
  // A tab is nested: "/mobile/app/favorites" gives HomeTab with a state of its own, whose last
  // route is Favorites.
  while (route?.state) route = route.state.routes.at(-1);
  return route && [route.name, route.params ?? {}];
}

// Some tests empty the city, and without one every link would give undefined.
beforeEach(() => setAppInfo({ city: 'Bengaluru' }));

// The expected parameters may be a part of the actual ones, because other query parameters are
// kept: "/seer-fish-steaks.html?city=Bengaluru" becomes
// "/product/seer-fish-steaks?city=Bengaluru". In "Fish & Meat&utm=x", the category ends at the
// second "&", since only that one is followed by a name and "=".
it.each([
  ['a product from the URL of its web page', '/seer-fish-steaks.html?city=Bengaluru', ['Product', { urlKey: 'seer-fish-steaks' }]],
  ['a category by its ID', 'app.products?category=4', ['Products', { categoryId: '4' }]],
  ['a category with "&" in its name', 'app.products?category=Fish & Meat&utm=x', ['Products', { categoryId: 'Fish & Meat' }]],
  ['a tab', '/mobile/app/favorites', ['Favorites', {}]],
  [
    'the same product after its screen was reloaded',
    '/mobile/app/product/salmon?hasUrlKey=1&ignoreExpressMode=true',
    ['Product', { urlKey: 'salmon', hasUrlKey: 1, ignoreExpressMode: true }],
  ],
  ['the cart after a screen of the checkout was reloaded', '/mobile/app/Review', ['Cart', {}]],
  ['the sign-in screen after the OTP screen was reloaded', '/mobile/app/VerifyOtp', ['SignIn', {}]],
  ['the account after its privacy screen was reloaded', '/mobile/app/AccountPrivacy', ['Account', {}]],
  ['the Kelcoin wallet', '/customer/kelmerit', ['Kelcoin', {}]],
])('a link opens %s', (_, link, [name, params]) => {
  expect(opened(link as string)).toEqual([name, expect.objectContaining(params as object)]);
});

// The rejected values include a screen that needs a parameter (Product), the sign-in itself, a
// name that every JavaScript object inherits (toString) and a repeated `from`, which names no
// single screen. In these cases `from` must be gone, but the sign-in screen still opens.
it.each<[query: string, params: object]>([
  ['?from=Cart&shouldCheckout=true', { from: 'Cart', shouldCheckout: true }],
  ['?from=Home&shouldCheckout=false', { from: 'Home', shouldCheckout: false }],
  ['?from=Prediction', { from: 'Prediction' }],
  ['?from=Referral', { from: 'Referral' }],
  ['?from=Orders', { from: 'Orders' }],
  ...['Success', 'Product', 'SignIn', 'toString', 'Cart&from=Home'].map((page): [string, object] => [`?from=${page}`, {}]),
])('a sign-in link with "%s" keeps the screen to return to only if this screen works without parameters', (query, params) => {
  expect(opened(`/mobile/app/login${query}`)).toEqual(['SignIn', params]);
});

// Makes the round trip of a page reload: state to URL and back. `hasUrlKey` must come back as the
// number 0 and `ignoreExpressMode` as a boolean, although a URL holds only text. toEqual() treats
// the undefined `urlKey` like a missing one.
it('the URL of a product that is known only by its ID opens the same product again', () => {
  const params = { hasUrlKey: 0, productId: '1201', urlKey: undefined, ignoreExpressMode: true };
  const url = linking.getPathFromState?.({ routes: [{ name: 'Product', params }] }, linking.config as never) ?? '';
  expect(url).not.toContain('undefined');
  expect(opened(url)).toEqual(['Product', params]);
});

it('a link to the home page or to an unspecified product opens no screen, and an invalid link causes no error', () => {
  // The last link contains broken percent-encoding, on which decodeURIComponent() would throw.
  for (const link of ['', '/', '/mobile/app', '/%E0%A4%A.html%']) expect(() => opened(link)).not.toThrow();
  for (const link of ['/', '/blog/monsoon', 'app.product']) expect(opened(link)).toBeUndefined();
});

it('links open no screen before the customer has a delivery location', () => {
  setAppInfo({ city: '' });
  for (const link of ['/mobile/app/referral', 'app.login', '/mobile/app/order/1']) expect(opened(link)).toBeUndefined();
});

it('a link that arrives before the customer has a delivery location opens when the customer has selected one', async () => {
  setAppInfo({ city: '' });
  const open = jest.fn();
  // Delivers the link as soon as somebody subscribes, and returns a function that does nothing as
  // the way to unsubscribe.
  jest.spyOn(links, 'onLink').mockImplementation((listener) => (listener('kelvaro://app.cart'), () => undefined));
  linking.subscribe?.(open);
  // Leaves time for a link that opens too early to show up; checked at once, the next line would
  // prove little.
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(open).not.toHaveBeenCalled();
  setAppInfo({ city: 'Bengaluru' });
  await waitFor(() => expect(open).toHaveBeenCalledWith('kelvaro://app.cart'), { timeout: 5000 });
});

const site = `https://www.${linkDomains.web}`;
it.each([
  ['/salmon.html', 'Product'],
  ['/salmon.html?utm_source=mail&utm=a/b', 'Product'],
  ['/blog/salmon-curry?urlKey=salmon&recipeId=7', 'Product'],
  ['/blog/salmon-curry/?urlKey=salmon&recipeId=7&utm=x', 'Product'],
  ['/seafood', 'Products'],
  ['/invoiceview?order_id=77', 'Orders'],
])('the web link %s opens the same screen on iOS as on other devices', (path, name) => {
  // The scheme is cut off because opened() expects what React Navigation passes on after removing
  // a prefix.
  const onIos = opened(convertMWebUrlToCustomUrlScheme(site + path).replace('kelvaro://', ''));
  const onOtherDevices = opened(path);
  expect([onIos?.[0], onOtherDevices?.[0]]).toEqual([name, name]);
  // Other devices may keep more parameters, such as `utm`, but each one that iOS has must be there
  // with the same value.
  expect(onOtherDevices?.[1]).toMatchObject(onIos?.[1] as object);
});

it("convertMWebUrlToCustomUrlScheme() accepts only HTTPS links to the company's own domain", () => {
  const { web } = linkDomains;
  // The first link has the right domain without HTTPS. In the others, the domain is only a part of
  // another host, a path, a query or the user name before "@", so the host is a different one.
  const otherDomains = [
    `http://www.${web}/a`,
    `https://www.${web}.evil.test/a`,
    `https://evil.test/www.${web}/a`,
    `https://www.${web}@evil.test/a`,
    `https://evil${web}/a`,
    `https://evil.test/?a=.${web}/a`,
  ];
  expect(otherDomains.map(convertMWebUrlToCustomUrlScheme)).toEqual(otherDomains.map(() => ''));
});
