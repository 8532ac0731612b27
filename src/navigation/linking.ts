import { findFocusedRoute, getPathFromState, getStateFromPath, type LinkingOptions, type PathConfigMap } from '@react-navigation/native';

import { appData } from '@/core/app-data';
import { store } from '@/core/atoms';
import { linkDomains } from '@/core/link-domains';
import { PARAMETER_READERS, ROUTES, TABS, type RouteParams } from '@/core/routes';
import { decodeLink, extractParams } from '@/core/url-params';
import { getLaunchLink, waitUntilLinkCanOpen } from '@/features/launch/open-link';
import { canOpenHomeTabsReadAtom } from '@/features/location/location-state';
import { links } from '@/platform/links';

/** Path of the app's screens on the website. */
const APP_PATH = '/mobile/app';

const pathsOf = (routes: Record<string, { path?: string }>) =>
  Object.fromEntries(Object.entries(routes).flatMap(([name, { path }]) => (path ? [[name, path]] : [])));

const PATHS = pathsOf(ROUTES);
const TEXT_PATHS = Object.values(PATHS);
/** If the browser reloads the page on one of these screens, the app can't restore it and opens the screen in `fallback`. */
const LOST_ON_RELOAD: { names: readonly (keyof RouteParams)[]; fallback: { path?: string } }[] = [
  {
    names: [
      'AddressList',
      'AddressForm',
      'AddressFormWithMapScreen',
      'AddressFormSubmitScreen',
      'CheckoutAddressSearch',
      'DeliveryOptions',
      'Coupon',
      'Review',
    ],
    fallback: TABS.Cart,
  },
  { names: ['AccountPrivacy', 'AccountDelete', 'DeleteConfirmationScreen', 'NotificationPreferences'], fallback: TABS.Account },
  { names: ['VerifyOtp', 'SignUp'], fallback: ROUTES.SignIn },
];
/** Screens that a sign-in link can name in `from`, to open them after the sign-in. They all work without parameters. */
const RETURN_SCREENS = new Set<unknown>([
  ...Object.keys(TABS),
  'Prediction',
  ...Object.keys(PATHS).filter((name) => name !== 'SignIn' && name !== 'Product' && !/:\w+(\/|$)/.test(PATHS[name] ?? '')),
]);
const SCREENS = Object.fromEntries(Object.entries(PATHS).map(([name, path]) => [name, { path, parse: PARAMETER_READERS }]));

/** Returns the category in a link. The category may contain "&", so it ends only at an "&" that starts another parameter. */
export function extractCategoryValue(text: string): string | null {
  const [, query] = text.split(/\?category=(.*)/s);
  return query?.replace(/&[^&]*=.*$/s, '') || null;
}

/** Converts a link such as "app.product?url_key=seer-fish" to a path such as "/product/seer-fish". */
export function getPathFromCustomScheme(path: string): string {
  if (path.includes('kelmerit')) return `/${ROUTES.Kelcoin.path}`;
  if (path.includes('storecredit')) return `/${ROUTES.StoreCredit.path}`;

  const category = path.includes('products?category=') ? extractCategoryValue(path) : null;
  if (category) return `/products/${category}`;

  const [name = '', query] = (path.split('&')[0] ?? '').split('?');
  const word = name.replace('app.', '');
  const takesValue = TEXT_PATHS.some((pattern) => pattern.includes(word) && pattern.includes('/'));
  const value = takesValue ? query?.split('=').at(-1) : '';
  return value ? `/${word}/${value}` : `/${word}`;
}

/**
 * Converts a link to a path for React Navigation. Returns undefined if the link leads to no particular screen. Stores the member
 * ID if the link contains one.
 */
function getAppPath(link: string): string | undefined {
  const text = decodeLink(link);
  if (text === '' || text === '/') return undefined;
  if (text.startsWith('app.')) return getPathFromCustomScheme(text);
  const reloaded = LOST_ON_RELOAD.find(({ names }) => names.some((name) => text === `${APP_PATH}/${name}`));
  if (reloaded) return `/${reloaded.fallback.path}`;
  if (text.includes(`${APP_PATH}/`)) return text.replace(APP_PATH, '');
  if (text === APP_PATH) return undefined;

  const [path = '', query = ''] = text.split('?');
  const params = extractParams(query);
  if (text.includes('kelmerit')) return `/${ROUTES.Kelcoin.path}`;
  if (text.includes('storecredit')) return `/${ROUTES.StoreCredit.path}`;
  if (text.endsWith('/vip')) return `/${ROUTES.Vip.path}`;
  if (/(^|\/)blog\//.test(text)) return `/product/${params.urlKey ?? ''}?recipeId=${params.recipeId ?? ''}`;
  if (text.includes('redozazids')) {
    appData.setRedOzazidMemberId(params.token);
    return undefined;
  }
  if (text.includes('/invoiceview') && params.order_id) return `/orders/${params.order_id}`;

  const page = text.replace('/', '');
  return path.endsWith('.html') ? `/product/${page.replace('.html', '')}` : `/products/${page}`;
}

export const linking: LinkingOptions<RouteParams> = {
  prefixes: ['kelvaro://', `https://*.${linkDomains.web}`, `https://${linkDomains.shortLinks}/`],
  config: { initialRouteName: 'HomeTab', screens: { ...SCREENS, HomeTab: { screens: pathsOf(TABS) } } as PathConfigMap<RouteParams> },

  // React Navigation's own implementation gives up too early on slow devices.
  getInitialURL: async () => (await getLaunchLink()) || null,

  subscribe: (open) => links.onLink((link) => void waitUntilLinkCanOpen().then(() => open(link))),

  getStateFromPath(link, options) {
    const path = getAppPath(link);
    // Without home tabs, the customer would get stuck on the screen of the link. The link is opened again when the home tabs open.
    if (path === undefined || !store.get(canOpenHomeTabsReadAtom)) return undefined;
    try {
      // The path is already decoded. Encode it, because React Navigation decodes it again.
      const state = getStateFromPath(encodeURI(path), options);
      const route = state && findFocusedRoute(state);
      const { urlKey, productId } = (route?.params ?? {}) as RouteParams['Product'];
      if (route?.name === 'Product' && !urlKey && !productId) return undefined;
      // If the route kept `path`, React Navigation could show "/vip" in the address bar instead of "/mobile/app/vip". On the
      // website, "/vip" is a different page.
      if (route && 'path' in route) delete route.path;
      if (route?.name === 'SignIn' && route.params && 'from' in route.params && !RETURN_SCREENS.has(route.params.from)) {
        delete route.params.from;
      }
      return state;
    } catch {
      return undefined;
    }
  },

  // After a reload, getStateFromPath() above gets this URL. For routes without a path of their own, the URL contains no
  // parameters, because these may be private and would stay in the browser history.
  getPathFromState(state, options) {
    const path = `${APP_PATH}${getPathFromState(state, options)}`;
    const name = findFocusedRoute(state)?.name ?? '';
    return name in PATHS || name in TABS ? path : path.replace(/\?.*/s, '');
  },
};
