import { Analytics } from '@/analytics/analytics';
import type { BannerItem } from '@/core/records/banner';
import { toTitleCase } from '@/core/texts';
import { getWebsitePageUrl } from '@/core/url-params';

interface Target {
  name: string;
  params?: Record<string, unknown>;
}

/** The longest time for which the web view may show a page from its cache. After that, the URL gets a new `_t` parameter. */
const CACHE_MS = 15 * 60_000;

/** Returns the route name for a `target_state`, e.g. "Vip" for "app.vip". Never returns a name with several capitals, such as "HomeTab". */
export function mapScreenName(state: string): string | undefined {
  const pieces = state.split('.');
  return pieces.length > 2 ? undefined : toTitleCase(pieces.at(-1) ?? '') || undefined;
}

export const withScheme = (link: string): string => (link.startsWith('http') ? link : `https://${link}`);

function getPage(targetUrl: string, countryCode: string): Target {
  const link = withScheme(targetUrl);
  if (link.includes('antibioticfree')) return { name: 'Certificates' };
  return { name: 'WebViewScreen', params: { url: getWebsitePageUrl(link, countryCode, { _t: Math.floor(Date.now() / CACHE_MS) }) } };
}

/** Parses a single parameter, percent-encoded or not. For example, "category=12" becomes `{ categoryId: '12' }`. */
function getStateParams(text = ''): Record<string, string> | undefined {
  try {
    const [key, value] = decodeURIComponent(text.trim()).split('=');
    return key && value ? { [key === 'category' ? 'categoryId' : key]: value } : undefined;
  } catch {
    return undefined;
  }
}

/**
 * Returns the route that a banner opens. If the banner has several targets, the first one in this order counts: products, web page,
 * category, screen, special products.
 */
export function getBannerTarget(banner: BannerItem, countryCode: string): Target | undefined {
  const analyticsOrigin = Analytics.generateAddToCartOrigin({ source: 'banner', value: banner.name });
  const { featured_products: productIds, url_key: urlKey, product_id: productId } = banner;
  const { target_category_klvd: dailyCategory, target_sub_category_klvd: subCategoryName, target_category: categoryId } = banner;

  if (productIds) return { name: 'FeaturedProducts', params: { analyticsOrigin, bannerImage: banner.img, title: banner.name, productIds } };
  if (urlKey) return { name: 'Product', params: { urlKey, hasUrlKey: 1, analyticsOrigin } };
  if (productId) return { name: 'Product', params: { productId, hasUrlKey: 0, analyticsOrigin } };
  if (banner.target_url) return getPage(banner.target_url, countryCode);
  if (dailyCategory)
    return { name: 'Products', params: { categoryId: dailyCategory, ...(subCategoryName && { subCategoryName }), analyticsOrigin } };
  if (categoryId) return { name: 'Products', params: { categoryId, analyticsOrigin } };
  if (banner.target_state) {
    const name = mapScreenName(banner.target_state);
    return name ? { name, params: getStateParams(banner.state_params) } : undefined;
  }
  if (banner.special_product_key) return { name: 'SpecialProducts', params: { key: banner.special_product_key, analyticsOrigin } };
  return undefined;
}
