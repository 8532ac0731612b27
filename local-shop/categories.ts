/*
 * Converts the static category data to two response formats: a map by ID for regular categories
 * and a plain list for KLV Daily. The functions keep no state; `origin` goes into the image URLs,
 * and `country` determines the price limits.
 */
import { categoryData, dailyCategoryData, type CategoryData } from './data/categories';
import { priceIn } from './money';
import { bannerUrl, photoUrl } from './pictures/image-urls';
import type { CountryCode } from './world/places';

/** Returns the banners above the products of a category. */
function bannersOf({ id, banner, sliderBanners }: CategoryData, origin: string) {
  // By default, a banner leads to its own category. `banner_cta` clears that target before it
  // spreads `banner.target`, so the order matters. JSON omits a field that stays undefined.
  const bannerRecord = (name: string) => ({ img: bannerUrl(origin, name), name, type: 'banner', target_category: id });
  return {
    ...(banner && {
      banner: bannerUrl(origin, banner.name),
      ...(banner.target && { banner_cta: { ...bannerRecord(banner.name), target_category: undefined, ...banner.target } }),
    }),
    ...(sliderBanners && { banner_widgets: { unit: 'banner', type: 'slider', unit_size: '3x1', list: sliderBanners.map(bannerRecord) } }),
  };
}

/** Returns a category in the format of the init response. */
function categoryRecord(category: CategoryData, origin: string, country: CountryCode) {
  // `categories` has only the IDs of ordinary subcategories. Those defined by a collection or a
  // price limit appear just in `subcategories`, with the field that selects their products.
  const { id, label, photo, subcategories, pinned, products, collection, expressOnly } = category;
  return {
    id,
    label,
    active: 1,
    icon: photoUrl(origin, photo),
    categories: subcategories.filter((each) => !each.collection && !each.cheapProductsOf).map((each) => each.id),
    subcategories: subcategories.map((each) => ({
      id: each.id,
      label: each.label,
      image_url: photoUrl(origin, each.photo),
      ...(each.collection && { collection_id: each.collection }),
      ...(each.cheapProductsOf && { price: { lt: priceIn(country, each.cheapProductsOf.maxPrice).toFixed(2) } }),
    })),
    ...(pinned && { pinned_products: pinned }),
    ...(products && { products }),
    ...(collection && { collection_id: collection }),
    ...(expressOnly && { express_only: 1 }),
    ...bannersOf(category, origin),
  };
}

/**
 * With integer IDs, JavaScript lists the keys in ascending order, not in the order of
 * `categoryData`.
 */
export const categoryMap = (origin: string, country: CountryCode) =>
  Object.fromEntries(categoryData.map((category) => [category.id, categoryRecord(category, origin, country)]));

/** Returns the categories of KLV Daily, in the format of the catalogue API. */
export const dailyCategories = (origin: string) =>
  dailyCategoryData.map(({ id, name, photo, subcategories }) => ({
    id,
    name,
    image_url: photoUrl(origin, photo),
    sub_categories: subcategories.map((each) => ({ id: each.id, name: each.name, image_url: photoUrl(origin, each.photo) })),
  }));
