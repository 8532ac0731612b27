/*
 * Converts server responses about a location into the configuration that the app reads.
 * `appDataModel` handles the app-init response: it calls `cityDataModel` for the parts that depend
 * on the city and adds the list of cities. `cityDataModel` in turn resolves the products of each
 * widget and removes subcategories without products. These steps read the original response and
 * return new objects, so the result of one conversion doesn't influence another. The KLV Daily
 * catalogue is converted separately, into the same category type.
 */
import { sortBy } from 'es-toolkit/array/sortBy';
import { mapValues } from 'es-toolkit/object/mapValues';

import { WidgetUnits } from './constants';
import { htmlToText } from './html-to-text';
import { transformArrayToObject } from './lists';
import { getProductCollectionFromConfig } from './product-collection';
import type { AppInitResponse, AppInitData, CategoryMap, CategoryRecord, WidgetConfigItem } from './records/app-init';
import { asId, asListOf, asRecord, asText } from './records/readers';
import { isRecord, recordsOf, type Amount, type Id } from './records/server-values';
import { generateRandomString, toStringSafe } from './texts';

export const ALL_SUB_CATEGORY_FILTER = 'All';
export const EXPRESS_SUB_CATEGORY = 'express_sub_category';
export const EXPRESS_CATEGORY_ID = 'express';
export const COMBINED_EXPRESS_ID = 'combined';
export const CORLANE_MARKET = 'corlanemarket';
export const DEAL_OF_THE_DAY = 'dealoftheday';

export function getIsExpressCategory(id: unknown): boolean {
  return id === EXPRESS_CATEGORY_ID || id === COMBINED_EXPRESS_ID;
}

/** Finds the products of a widget: its own list, the deal of the day, or the collection that its key refers to. */
function findProducts(widget: WidgetConfigItem, response: AppInitResponse): Partial<WidgetConfigItem> {
  // A list in the widget wins over the other sources, even if it is empty.
  if (Array.isArray(widget.list)) return { list: widget.list };
  // If `deal_products` isn't a list, the widget is treated like any other and looked up by its
  // key.
  if (widget.category === DEAL_OF_THE_DAY && Array.isArray(response.deal_products)) {
    // The "View all" button opens the complete list by this key.
    return { list: response.deal_products, category: '', key: 'deal_products' };
  }
  // The key comes from the server and can name any field of the response. With `city`, for
  // example, the value is text, and the list becomes `null`.
  const collection = widget.key ? (response as Record<string, unknown>)[widget.key] : undefined;
  if (!isRecord(collection)) return { list: Array.isArray(collection) ? collection : null };

  const { title, start_time: start, hours } = collection;
  // The title and timer are added only if the collection has them. An `undefined` title here would
  // overwrite the widget's own title when `resolveWidgets` merges the two.
  return {
    list: getProductCollectionFromConfig(collection),
    ...(title ? { title: toStringSafe(title) } : {}),
    ...(start ? { timer: { start: toStringSafe(start), duration: hours as Amount } } : {}),
  };
}

function resolveWidgets(widgets: WidgetConfigItem[], response: AppInitResponse): WidgetConfigItem[] {
  // Holds the IDs as the server sent them. `has` doesn't convert types, so 11 and "11" are
  // different products here.
  const onFlashSale = new Set<unknown>(getProductCollectionFromConfig(response.flash_sale_products));
  return recordsOf(widgets).map((widget) => {
    // The ID is new on each conversion, so it can't be used to recognise a widget after the
    // configuration has been loaded again.
    const id = generateRandomString(6);
    if (widget.unit !== WidgetUnits.PRODUCT) return { ...widget, id };

    // The order matters: the products found replace the widget's fields, and the generated ID
    // replaces an ID from the server.
    const resolved = { ...widget, ...findProducts(widget, response), id };
    // Has to return before the filter, which would otherwise remove every product of the flash
    // sale from its own widget.
    if (resolved.key === 'flash_sale_products') return resolved;
    // `null` means that no products were found and is kept apart from a list that the filter has
    // emptied.
    return { ...resolved, list: resolved.list?.filter((product) => !onFlashSale.has(product)) ?? null };
  });
}

/** Returns the categories by ID, without subcategories whose collection has no products at this location. */
export function categoryMapModel(map: AppInitResponse['category_map'], response: AppInitResponse): CategoryMap | null {
  // A collection can be in `dynamic_collection` or at the top level of the response. Products in
  // either place are enough, so an empty entry in one doesn't hide a filled one in the other.
  const hasProducts = (collectionId: string) =>
    [response.dynamic_collection, response].some((collections) => {
      const collection = (collections as Record<string, unknown> | undefined)?.[collectionId];
      return getProductCollectionFromConfig(collection).length > 0;
    });

  // A category stays even if all its subcategories are removed; its list is then empty. Categories
  // without `subcategories` are passed on unchanged.
  const categories = recordsOf(map).map((category) =>
    category.subcategories
      ? {
          ...category,
          subcategories: recordsOf(category.subcategories).filter(
            ({ collection_id: collectionId }) => !collectionId || hasProducts(collectionId),
          ),
        }
      : category,
  );
  return categories.length ? transformArrayToObject({ array: categories, key: 'id' }) : null;
}

/** Converts the configuration of a newly selected city. Leaves out the list of cities, which only app-init may change. */
export function cityDataModel(response: AppInitResponse): AppInitData {
  const { flash_sale_products: flashSale, home_special_banner_v2: banner, subscription_plans: plans } = response;
  // The spread comes first so that the converted fields replace the original ones. Fields that
  // aren't listed below it reach the app as the server sent them.
  return {
    ...response,
    subscription_plans: plans?.is_v2 === true ? plans : null,
    category_map: categoryMapModel(response.category_map, response),
    flash_sale_products: flashSale ? { ...flashSale, products: getProductCollectionFromConfig(flashSale).map(String) } : null,
    widget_config: response.widget_config ? mapValues(response.widget_config, (widgets) => resolveWidgets(widgets, response)) : null,
    nearby_retail_stores: response.nearby_retail_stores
      ? sortBy(recordsOf(response.nearby_retail_stores), [({ address }) => toStringSafe(address)])
      : null,
    home_special_banner: banner?.img && banner.unit_size ? banner : undefined,
    product_offers: response.product_offers
      ? recordsOf(response.product_offers).map((offer) => ({ ...offer, text: htmlToText(offer.text) }))
      : null,
  };
}

/** Converts the app-init response to the configuration that the whole app uses. */
export function appDataModel(response: AppInitResponse): AppInitData {
  const cities = recordsOf(response.store_city_map);
  // Needs an exact match with `name`. A city given by one of its other names isn't found, and its
  // aliases are then just that name.
  const currentCity = cities.find(({ name }) => name === response.city);
  // The list of cities has to follow the spread, because `cityDataModel` also passes on fields of
  // the response that it doesn't know.
  return {
    ...cityDataModel(response),
    city_list: cities,
    city_aliases: currentCity ? currentCity.options : [toStringSafe(response.city)],
    store_mapping: transformArrayToObject({ array: cities, key: 'name' }),
  };
}

/** A category in the catalogue of KLV Daily. */
interface KlvdCategory {
  id: Id;
  name?: string;
  image_url?: string;
  sub_categories?: KlvdSubcategory[];
}
interface KlvdSubcategory {
  id: Id;
  name?: string;
  image_url?: string;
}
/**
 * Only `id` is required, for the category and for each subcategory; the other fields may be
 * missing.
 */
export const asKlvdCategory = asRecord<KlvdCategory>(
  {
    id: asId,
    name: asText,
    image_url: asText,
    sub_categories: asListOf(asRecord<KlvdSubcategory>({ id: asId, name: asText, image_url: asText }, ['id'])),
  },
  ['id'],
);

/**
 * The numeric ID moves to `categoryId` because `id` holds the name. For `{ id: 7, name: 'Milk' }`
 * the result has `id: 'Milk'` and `categoryId: 7`. A category without a name gets an empty `id`.
 */
export function KlvdCategoryModel(category: KlvdCategory): CategoryRecord {
  const { id, name = '', image_url: image } = category;
  const subcategories = recordsOf(category.sub_categories);
  return {
    active: 0,
    categories: subcategories.map((subcategory) => subcategory.id),
    icon: image,
    // Screens and banners refer to a KLV Daily category by its name.
    id: name,
    img: image,
    label: name,
    subcategories: subcategories.map((subcategory) => ({
      id: subcategory.id,
      label: subcategory.name,
      image_url: subcategory.image_url,
    })),
    isKlvd: true,
    isExpress: false,
    categoryId: id,
  };
}
