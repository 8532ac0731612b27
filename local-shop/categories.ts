import { categoryData, dailyCategoryData, type CategoryData } from './data/categories';
import { bannerAddress, productPictureAddress } from './pictures/addresses';
import { priceIn } from './shelf';
import type { CountryCode } from './world/places';

/** Returns the banners above and between the products of a category. */
function picturesOf({ id, banner, between }: CategoryData, origin: string) {
  const picture = (name: string) => ({ img: bannerAddress(origin, name), name, type: 'banner', target_category: id });
  return {
    ...(banner && {
      banner: bannerAddress(origin, banner.name),
      ...(banner.leadsTo && { banner_cta: { ...picture(banner.name), target_category: undefined, ...banner.leadsTo } }),
    }),
    ...(between && { banner_widgets: { unit: 'banner', type: 'slider', unit_size: '3x1', list: between.map(picture) } }),
  };
}

function categoryRecord(category: CategoryData, origin: string, country: CountryCode) {
  const { id, label, picture, parts, pinned, products, collection, expressOnly } = category;
  return {
    id,
    label,
    active: 1,
    icon: productPictureAddress(origin, picture),
    categories: parts.filter((part) => !part.collection && !part.cheapOf).map((part) => part.id),
    subcategories: parts.map((part) => ({
      id: part.id,
      label: part.label,
      image_url: productPictureAddress(origin, part.picture),
      ...(part.collection && { collection_id: part.collection }),
      ...(part.cheapOf && { price: { lt: priceIn(country, part.cheapOf.most) } }),
    })),
    ...(pinned && { pinned_products: pinned }),
    ...(products && { products }),
    ...(collection && { collection_id: collection }),
    ...(expressOnly && { express_only: 1 }),
    ...picturesOf(category, origin),
  };
}

export const categoryMap = (origin: string, country: CountryCode) =>
  Object.fromEntries(categoryData.map((category) => [category.id, categoryRecord(category, origin, country)]));

export const dailyCategories = (origin: string) =>
  dailyCategoryData.map(({ id, name, picture, parts }) => ({
    id,
    name,
    image_url: productPictureAddress(origin, picture),
    sub_categories: parts.map((part) => ({ id: part.id, name: part.name, image_url: productPictureAddress(origin, part.picture) })),
  }));
