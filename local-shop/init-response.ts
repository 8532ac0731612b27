/*
 * Assembles the large configuration object that the app receives at startup, from the session and
 * the origin of the request. `cityConfig` builds the part that depends on the delivery location,
 * and `initResponse` spreads it first and then adds settings for the country, customer, payments
 * and popup. Optional features are spread in conditionally, so their keys are absent when they
 * don't apply. The origin is passed down because image and page URLs in the response are absolute.
 */
import { categoryMap } from './categories';
import { FREE_DELIVERY_MINIMUM } from './checkout/bill';
import { customerRecord } from './customer-record';
import { accountDeletion, homeTowns, languages } from './data/account-texts';
import { gameTexts } from './data/game';
import { collections, homePage, productOffers, progressiveOffers } from './data/home-page';
import { invitation } from './data/invitation';
import { popups } from './data/popups';
import { cityOf, countryList, countryOf, localitiesByPincode, mainCityOf, serviceableCities, storesOf } from './delivery-location';
import { subscriptionPlans } from './membership-offer';
import { priceIn } from './money';
import { orderToRate } from './orders/ratings';
import { pendingPayment } from './payments/open';
import { bannerUrl, mapTiles } from './pictures/image-urls';
import { recipeConfig } from './recipes';
import { retailStoresOf } from './retail-stores';
import type { Session } from './session';
import { storeConfig } from './stores';
import type { CountryCode } from './world/places';

/**
 * The `Record` type makes the compiler demand a currency for each country code, so a new country
 * can't be forgotten here.
 */
const CURRENCY_CODES: Record<CountryCode, string> = { IN: 'inr', AE: 'aed', OM: 'omr' };

/** Returns what the app shows for the delivery location. The responses of init and setCity both contain it. */
export function cityConfig(session: Session, origin: string) {
  // A city without a standard store gets the store ID "-1". `klvDaily` decides here whether the
  // home page has a daily store, and `initResponse` checks the same field for `klvdaily_promo`, so
  // the two agree. `storeConfig` is spread last, so its keys win over equal ones above.
  const { stores } = cityOf(session);
  return {
    country: session.country,
    city: mainCityOf(session),
    store_id: stores.standard ?? '-1',
    category_map: categoryMap(origin, session.country),
    dynamic_collection: collections,
    ...homePage(origin, { hasDailyStore: Boolean(stores.klvDaily), expressStore: storesOf(session).express }),
    product_offers: productOffers(),
    subscription_plans: subscriptionPlans(session, origin),
    progressive_offers_v2: progressiveOffers(origin, session.country),
    nearby_retail_stores: retailStoresOf(cityOf(session)),
    ...storeConfig(session, origin),
  };
}

/** Returns the home screen popup. The flag `shop_popup` selects the popup. Without this flag, Mumbai and Abu Dhabi have a promotion. */
function popupFor(session: Session, origin: string) {
  // A flag wins over the city: with the flag "update", a customer in Mumbai gets the update popup
  // and not the promotion.
  const name = session.flags.shop_popup ?? (['Mumbai', 'Abu Dhabi'].includes(cityOf(session).name) ? 'promotion' : '');
  const popup = popups(origin)[name];
  // If no popup has this name, the result is undefined. Spreading that adds no key, so
  // `special_info` is missing from the response instead of being present without a value.
  return popup && { special_info: popup };
}

/** Returns the configuration of the app for the current customer and delivery location. */
export function initResponse(session: Session, origin: string) {
  const country = countryOf(session.country);
  const cities = serviceableCities(country);
  // In India each serviceable city is an entry of its own, with its aliases as further options: a
  // city "Mumbai" with the alias "Bombay" gives the options "Mumbai" and "Bombay". Elsewhere there
  // is a single entry for the main city, and the serviceable cities are its options.
  const cityMap =
    session.country === 'IN'
      ? cities.map(({ name, aliases }) => ({ name, options: [name, ...aliases] }))
      : [{ name: country.mainCity, options: cities.map(({ name }) => name) }];
  // Later keys replace equal ones from `cityConfig`, so the order of the spreads matters. A
  // condition that is false or undefined spreads to nothing. The keys of `store_city_map` are
  // strings that count from "1", in the order of `cityMap`.
  return {
    ...cityConfig(session, origin),
    currency: CURRENCY_CODES[session.country],
    countries: countryList,
    can_switch_country: 1,
    store_city_map: Object.fromEntries(cityMap.map((entry, index) => [String(index + 1), entry])),
    locality_info: localitiesByPincode(country),
    feature_address_geolocation: {
      is_klv_map_active: 1,
      klv_map_options: { zoom: 17 },
      klv_map_tile_layer_options: { url: mapTiles(origin).tile_api_url, options: { attribution: mapTiles(origin).attribution } },
    },
    customer_info: customerRecord(session),
    clarity_feature_flag: { active: 1 },
    catalog_service_config: {
      catalog_v2_url: `${origin}/api/<service_name>/v2`,
      cache_time: 60,
      catalog_page_size_v2: 30,
      search_page_size_v2: 30,
    },
    ...popupFor(session, origin),
    klvd_show_in_main_category: { active: 1, data: [{ id: '740', sort_id: 7, is_show_inside_klvd: 1 }] },
    ...(cityOf(session).stores.klvDaily && {
      klvdaily_promo: {
        active: 1,
        page: bannerUrl(origin, 'daily-promo'),
        dl_link_checkout: `${origin}/mobile/app/groceries`,
        banner_checkout: bannerUrl(origin, 'daily-store'),
        ...(session.flags.shop_popup === 'thanks' && { banner_checkout_popup: 1 }),
      },
    }),
    prediction_game: gameTexts,
    recipe_config: recipeConfig(origin),
    feature_product_share: { disabled: 0, template: 'Look what I found on Kelvaro: <product>' },
    max_spice_level: 4,
    cart_promotion: { info: 'Cooking a curry? Add our whole spices', url_key: 'whole-spices-for-curry' },
    discount_tag_config_v2: { active: 1, min_discount_percentage: 10, color: '#C8553D' },
    recent_search_config: { active: 1, limit: 5 },
    include_tax_v2: 1,
    tax_label: 'incl. taxes',
    short_tax_label: 'incl. taxes',
    free_shipping_min_amount: priceIn(session.country, FREE_DELIVERY_MINIMUM),
    home_delivery_eta: { enabled: 1, polling_frequency: 5000 },
    allow_cancel: 1,
    ...(session.country !== 'IN' && { feature_new_ngenius_pg: { is_active: 1 } }),
    juspay_click_stream_events: { active: 1, interval: 10 },
    ...pendingPayment(session),
    ...orderToRate(session),
    is_report_issue_enabled: 1,
    support_phone_number: `${country.phoneCode}8012345678`,
    logo_url: `${origin}/pictures/logo.png`,
    ...(session.country === 'IN' && { buddy_referral: 1 }),
    delete_account: accountDeletion,
    language_list: languages,
    place_list: homeTowns,
    referral_config: invitation(origin, session.country),
  };
}
