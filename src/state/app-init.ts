/*
 * Keeps the app-init configuration in one jotai atom and derives the values that screens need from
 * it. Data enters through `appDataWriteAtom`, which clears, replaces or merges it. The hooks then
 * read it through `appDataReadAtom`, mostly with a small selector that also has to cope with null.
 * Many selectors replace a missing field with a fixed fallback, and some turn numeric flags into
 * booleans. Hooks with arguments build on these selectors and memoize lists that have to be
 * computed.
 */
import { atom } from 'jotai';
import { useMemo } from 'react';

import { createSelectorHook, createSetterHook, createValueHook, readWriteAtoms, useAtomValue } from '@/core/atoms';
import { ALL_LOCALITY, CurrencyCodes, WidgetUnits } from '@/core/constants';
import { mapStringToKeyValue } from '@/core/lists';
import { getLocalitiesFromPincodeMap } from '@/core/location-rules';
import { getProductCollectionFromConfig } from '@/core/product-collection';
import { filterProductOffers, type FilteredOffer } from '@/core/product-offers';
import { formatPrice } from '@/core/product-service';
import type { AppInitData, ProductOffer, WidgetConfigItem } from '@/core/records/app-init';
import type { Amount, Id } from '@/core/records/server-values';
import { staticFile } from '@/core/static-files';

/** The highest spice level if the server sends none. */
const DEFAULT_SPICE_LEVEL = 4;

type Data = AppInitData | null;

/** The app-init configuration for the current location and customer. Null if it has not been fetched yet. */
export const [__appDataAtom, appDataReadAtom, appDataWriteAtom] = readWriteAtoms<Data, { data: Data; merge: boolean }>(
  null,
  ({ data, merge }, get, set, baseAtom) => {
    // Null data clears the atom whatever `merge` says. A merge with nothing stored is ignored, so
    // a partial response cannot pass for a full configuration. The merge is shallow: if `{
    // widget_config: { home } }` arrives, it replaces the whole stored `widget_config`, including
    // its other pages.
    const stored = get(baseAtom);
    if (!data) set(baseAtom, null);
    else if (!merge) set(baseAtom, data);
    else if (stored) set(baseAtom, { ...stored, ...data });
  },
);
export const useGetAppDataAtom = createValueHook(appDataReadAtom);
export const useSetAppDataAtom = createSetterHook(appDataWriteAtom);

/** Returns a single field of the configuration. `key` may also be a name that comes from the server, such as the `key` of a widget. */
export function useAppData<Key extends keyof AppInitData>(key: Key): AppInitData[Key] | null;
/**
 * A plain string can name any field, so the result is unknown and the caller must narrow it.
 */
export function useAppData(key: string | undefined): unknown;
export function useAppData(key: string | undefined): unknown {
  // The derived atom is created once per key, because jotai identifies an atom by its object and a
  // new one in each render would mean a new subscription each time. An empty key or a missing
  // field gives null, but 0, false and '' are returned as they are.
  return useAtomValue(
    useMemo(() => atom((get) => (key ? (get(appDataReadAtom) as Record<string, unknown> | null)?.[key] : null) ?? null), [key]),
  );
}

/**
 * Selectors also run while the data is null, hence the optional chaining and the fallbacks in
 * them.
 */
const select = <Selected>(selector: (data: Data) => Selected) => createSelectorHook(appDataReadAtom, selector);
/**
 * A single shared array, so that an absent list has the same reference in each render and does not
 * invalidate memos that depend on it. It must not be mutated, because all its users would see the
 * change.
 */
const NONE: never[] = [];

// Location, country and currency
export const useCity = select((data) => data?.city || '');
/**
 * The city decides, not the presence of data: a configuration without a city still counts as
 * uninitialized.
 */
export const useIsAppInitialized = select((data) => Boolean(data?.city));
/** In India, returns all names of the configured city. In a GCC country, returns the names of its cities. */
export function getCityAliases(data: Pick<AppInitData, 'city' | 'city_list'> | null): string[] {
  // Only null data gives an empty list. Otherwise there is at least one name.
  if (!data) return NONE;
  // If the entry of city 'A' has the options ['A', 'B'], both are returned. Without an entry, or
  // with empty options, the result is ['A'], and without a configured city it is [''].
  const entry = data.city_list?.find(({ name }) => name === data.city);
  return entry?.options?.length ? entry.options : [data.city ?? ''];
}
export const useCityAliases = select(getCityAliases);
export const useStoreCityMap = select((data) => data?.store_mapping);
export const useCountryCode = select((data) => data?.country || '');
export const useCountries = select((data) => data?.countries || NONE);
export const useCountryName = select((data) => data?.countries?.find((country) => country.code === data.country)?.name ?? '');
export const useCanSwitchCountry = select((data) => Boolean(data?.can_switch_country));
export const useCurrency = select((data) => (data?.currency || '').toUpperCase());
/** Returns a function that formats an amount with the currency. `formatAmount` formats the amount itself. */
export function usePriceText(formatAmount = formatPrice): (amount: Amount | null | undefined) => string {
  const currency = useCurrency();
  // There is no space between the parts: 'AED' and '12.50' give 'AED12.50'. Until the currency is
  // known, the text is only the amount. The function is new in each render, so it would defeat a
  // memo that depends on it.
  return (price) => `${currency}${formatAmount(price)}`;
}
/**
 * The default applies only while there is no country. A country that is not in `CurrencyCodes`
 * gives undefined, which callers have to handle.
 */
export const useCurrencyCode = select((data) =>
  data?.country ? (CurrencyCodes as Record<string, string | undefined>)[data.country] : CurrencyCodes.DEFAULT,
);
export const useGetLocalityInfo = select((data) => data?.locality_info);
export const useIsMapFeatureActive = select((data) => Boolean(data?.feature_address_geolocation?.is_klv_map_active));
export const useKlvMapOptions = select((data) => data?.feature_address_geolocation?.klv_map_options || null);
export const useKlvMapTileLayerOptions = select((data) => data?.feature_address_geolocation?.klv_map_tile_layer_options || null);

export function useCanSupportAllLocalities(pincode: string): boolean {
  const localities = useGetLocalityInfo()?.[pincode];
  // Only the first entry is examined, so the marker must lead the list. An unknown pincode has no
  // array and gives false.
  return Array.isArray(localities) && localities[0] === ALL_LOCALITY;
}

export function useGetLocalityList({ pincode, city }: { pincode: string; city: string }) {
  const localities = useGetLocalityInfo();
  // The dependencies are the two strings and the map, not the argument object, so callers can pass
  // a new object literal in each render without a recalculation.
  return useMemo(
    () => getLocalitiesFromPincodeMap({ city, pincode, pincodeLocalitiesMap: localities }).map(mapStringToKeyValue),
    [city, pincode, localities],
  );
}

// Stores and delivery
export const useStandardSlotForKLVDaily = select((data) => Boolean(data?.klv_daily_store_info?.use_standard_slot));
export const UseHomeDeliveryEta = select((data) => data?.home_delivery_eta);
export const useNearByStore = select((data) => data?.nearby_retail_stores || NONE);

// Catalogue, home screen and widgets
export const useWidgetConfig = select((data) => data?.widget_config);
export function useWidgets({ page }: { page: string }): WidgetConfigItem[] {
  return useWidgetConfig()?.[page] ?? NONE;
}
export function useSpecialProductsConfig({ specialProductsKey }: { specialProductsKey: string }): WidgetConfigItem | null {
  const pages = Object.values(useWidgetConfig() ?? {});
  const isMatch = (widget: WidgetConfigItem) => widget.unit === WidgetUnits.PRODUCT && widget.key === specialProductsKey;
  // Pages can be null, hence the inner fallback. If several pages contain a matching widget, the
  // first one in page order wins.
  return pages.flatMap((widgets) => widgets ?? []).find(isMatch) ?? null;
}
export const useHasSubscriptionHomeIntroWidget = select(
  (data) =>
    data?.widget_config?.home?.some((widget) => widget.unit === WidgetUnits.SUBSCRIPTION_BANNER && Boolean(widget.data?.img)) ?? false,
);
export const useDealProducts = select((data) => data?.deal_products);
export const useDynamicCollection = select((data) => data?.dynamic_collection);
export function useDynamicCollectionProducts(key: string) {
  const collections = useDynamicCollection();
  // Null means that there is no key or no collections. A key that the collections lack gives
  // undefined instead.
  return key && collections ? collections[key] : null;
}
/**
 * Looks for the key among the dynamic collections first, then for a top-level field of the
 * configuration with the same name. Both hooks run in each render, as React requires, even if the
 * first already has a result.
 */
export function useProductsCollection(key: string): Id[] {
  const collection = useDynamicCollectionProducts(key);
  const field = useAppData(key as string | undefined);
  // An empty array is truthy, so an empty dynamic collection still takes precedence over the
  // field.
  return useMemo(() => getProductCollectionFromConfig(collection || field), [collection, field]);
}
export const useFlashSaleProduct = select((data) => data?.flash_sale_products?.products || NONE);

const useAllOffers = select((data) => data?.product_offers || (NONE as ProductOffer[]));
export function useProductOffers({
  productId,
  categoryIds,
  availabilities,
}: {
  productId: Id;
  categoryIds: Id[];
  availabilities: Id[] | null | undefined;
}): FilteredOffer[] {
  const offers = useAllOffers();
  const countryCode = useCountryCode();
  // Arrays are compared by reference. A caller that builds `categoryIds` or `availabilities` anew
  // in each render makes the filter run each time.
  return useMemo(
    () => filterProductOffers({ offers, productId, categoryIds, availabilities, countryCode }),
    [offers, productId, categoryIds, availabilities, countryCode],
  );
}
export const useDiscountTagConfig = select((data) => data?.discount_tag_config_v2);
export const useKlvdShowInMainCategoryConfig = select((data) => data?.klvd_show_in_main_category);
/**
 * The comparison is strict: an `active` of '1' or true gives null.
 */
export const useKLVDailyPromo = select((data) => (data?.klvdaily_promo?.active === 1 ? data.klvdaily_promo : null));
export const useHomeSpecialBanner = select((data) => data?.home_special_banner);

/**
 * The duration is in milliseconds, unlike the configured one.
 */
const DEFAULT_STORY_CONFIG = { active: 1, duration: 6000 };
const useStoryConfig = select((data) => data?.story_config);
export function useStoriesConfig() {
  const config = useStoryConfig();
  // Converts seconds to milliseconds: '5' becomes 5000. A duration that is 0, missing or not
  // numeric ends up as 0 or NaN and is replaced by 6000.
  return config
    ? { active: config.active, duration: Number(config.duration) * 1000 || DEFAULT_STORY_CONFIG.duration }
    : DEFAULT_STORY_CONFIG;
}
export const useRefreshBannerConfig = select((data) => data?.refresh_banners_config);
export const useFTAHomeScreen = select((data) => data?.floating_cta_home_screen);
/**
 * The conversion accepts both 1 and '1'. A missing field becomes NaN, so the balance is not
 * disabled.
 */
export const useIsHomeStoreCreditBalanceDisabled = select((data) => Number(data?.disable_home_storecredit_balance) === 1);
export const useLogo = select((data) => data?.logo_url || staticFile('images/logo/2021/logo-medium.png'));
export const useRecentSearchConfig = select((data) => data?.recent_search_config);
export const useRecipeConfig = select((data) => data?.recipe_config);
const DEFAULT_SHARE_CONFIG = { disabled: 0, template: 'Check on Kelvaro <product>' };
export const useFeatureProductShare = select((data) => data?.feature_product_share || DEFAULT_SHARE_CONFIG);
/**
 * Numeric strings work too: '5' gives 5. Zero, a missing value and text that is not a number give
 * the default.
 */
export const useSpiceLevel = select((data) => Number(data?.max_spice_level) || DEFAULT_SPICE_LEVEL);

// Prices, cart and membership
export const useIsPriceInclusiveOfTax = select((data) => Boolean(data?.include_tax_v2));
export const useLabelForInclusiveOfTax = select((data) => data?.tax_label);
export const useGetShortTaxLabel = select((data) => data?.short_tax_label);
export const useCartPromotion = select((data) => data?.cart_promotion);
export const useFreeShippingMeterConfig = select((data) => data?.cart_promotion_progress_bar);
export const usePromotionCounter = useFreeShippingMeterConfig;
export const useFreeShippingMinAmount = select((data) => data?.free_shipping_min_amount);
export const useVipConfig = select((data) => data?.subscription_plans);

// Payments
const DEFAULT_INTERVAL_SECONDS = 10;
export const useJuspayConfig = select((data) => data?.juspay_config);
/** Returns whether the server wants the log events of the Juspay SDK, and how often the app sends them, in seconds. */
export function getJuspayClickStreamConfig(data: Data) {
  const config = data?.juspay_click_stream_events;
  // `{ active: '1', interval: '30' }` gives true and 30, while null data gives false and 10. An
  // interval of 0 also becomes 10, so callers don't get a zero delay from it.
  return { active: Number(config?.active) === 1, interval: Number(config?.interval) || DEFAULT_INTERVAL_SECONDS };
}
export const useJuspayClickStreamConfig = select(getJuspayClickStreamConfig);
/**
 * The flag is inverted, so this is true before the configuration arrives and whenever the feature
 * is missing or inactive.
 */
export const useIsBankOfferDisabled = select((data) => !data?.feature_new_ngenius_pg?.is_active);

// Orders, support and account
export const useCanCancelOrder = select((data) => data?.allow_cancel === 1);
export const useRateOrderInfo = select((data) => data?.rate_order);
export const useIsReportIssueEnabled = select((data) => Boolean(data?.is_report_issue_enabled));
export const useSupportMobileNumber = select((data) => data?.support_phone_number);
export const useLanguageList = select((data) => data?.language_list || NONE);
export const usePlaceList = select((data) => data?.place_list || NONE);
export const useIsEmailMandatory = select((data) => Boolean(data?.email_mandatory));
export const useIsBuddyReferralEnabled = select((data) => Boolean(data?.buddy_referral));
export const useReferralConfig = select((data) => data?.referral_config || null);
export const useDeleteAccountConfig = select((data) => data?.delete_account);
export const usePredictionConfig = select((data) => data?.prediction_game);
export const useInAppUpdateConfig = select((data) => data?.in_app_update_config);
