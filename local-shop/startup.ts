import { categoryMap } from './categories';
import { FREE_DELIVERY_MINIMUM } from './checkout/bill';
import { customerRecord } from './customer-record';
import { accountDeletion, faqs, homeTowns, languages, privacy, sellers, terms } from './data/account-texts';
import { gameTexts } from './data/game';
import { bannerLists, collections, homePage, productOffers, progressiveOffers } from './data/home-page';
import { invitation } from './data/invitation';
import { popups } from './data/popups';
import {
  cityOf,
  countryOf,
  localityNames,
  mainCityOf,
  moveTo,
  serviceableCities,
  serviceablePincodes,
  storesOf,
} from './delivery-location';
import { subscriptionPlans } from './membership-offer';
import { priceIn } from './money';
import { orderToRate } from './orders/ratings';
import { pendingPayment } from './payments/open';
import { bannerUrl } from './pictures/image-urls';
import { recipeConfig } from './recipes';
import { formOf, InvalidRequest, queryOf } from './requests';
import { originOf, recordEvent, sessionOf, type Session, type ShopApp } from './session';
import { storeConfig } from './stores';
import { countries, type City, type Country, type CountryCode } from './world/places';

const OK = { status: 'success' };
const CURRENCY_CODES: Record<CountryCode, string> = { IN: 'inr', AE: 'aed', OM: 'omr' };
const countryList = countries.map(({ code, name }) => ({ code, name }));

function parseCountryCode(text: string): CountryCode {
  const code = countries.find((country) => country.code === text)?.code;
  if (!code) throw new InvalidRequest(`unknown country "${text}"`);
  return code;
}

const mapTiles = (origin: string) => ({
  tile_api_url: `${origin}/map/tile/{z}/{x}/{y}.png`,
  attribution: '© Kelvaro maps',
});

const onboardingConfig = (country: Country, session: Session, origin: string) => ({
  is_geo_location_enabled: 1,
  country: country.code,
  can_switch_country: 1,
  phone_country_code: country.phoneCode,
  token: session.crossDomainToken,
  statusbar_color: '#471F76',
  countries: countryList,
  landing_image: bannerUrl(origin, 'landing'),
  map_provider_config: { provider: 'osm', zoom: 17, tile_config: mapTiles(origin) },
});

/** Returns the serviceable localities, by pincode. */
const localitiesByPincode = (country: Country, cities = serviceableCities(country)) => {
  const names: Record<string, string[]> = {};
  for (const city of cities) {
    for (const pincode of serviceablePincodes(city)) {
      (names[pincode.pincode] ??= []).push(...localityNames(country, city, pincode));
    }
  }
  return names;
};

/** Returns the retail stores that customers can visit: one in each of the first three localities with delivery. */
const retailStoresOf = ({ name, pincodes }: City) =>
  pincodes
    .flatMap(({ isServiceable, localities }) => (isServiceable ? localities : []))
    .slice(0, 3)
    .map((locality, index) => ({
      name: `Kelvaro ${locality.name}`,
      address: `${14 + index * 23}, ${locality.road}, ${locality.name}, ${name}`,
      latlong: { lat: locality.lat, long: locality.lng },
    }));

/** Returns what the app shows for the delivery location. The responses of init and setCity both contain it. */
function cityConfig(session: Session, origin: string) {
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
  const name = session.flags.shop_popup ?? (['Mumbai', 'Abu Dhabi'].includes(cityOf(session).name) ? 'promotion' : '');
  const popup = popups(origin)[name];
  return popup && { special_info: popup };
}

function initResponse(session: Session, origin: string) {
  const country = countryOf(session.country);
  const cities = serviceableCities(country);
  const cityMap =
    session.country === 'IN'
      ? cities.map(({ name, aliases }) => ({ name, options: [name, ...aliases] }))
      : [{ name: country.mainCity, options: cities.map(({ name }) => name) }];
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

const LOCATION_FIELDS = ['city', 'subcity', 'locality', 'pincode'] as const;
const COORDINATE_FIELDS = ['geoLat', 'geoLng'] as const;

export function startupRoutes(app: ShopApp) {
  app.get('/xmlconnect/utils/onboardingConfigV2', (c) => {
    queryOf(c, []);
    const session = sessionOf(c);
    c.header('x-geo-country', session.country);
    return c.json(Object.fromEntries(countries.map((country) => [country.code, onboardingConfig(country, session, originOf(c))])));
  });

  app.get('/xmlconnect/utils/migrateRN', (c) => {
    queryOf(c, []);
    return c.json({});
  });

  app.get('/xmlconnect/utils/getAllLocalities', (c) => {
    const { country: code } = queryOf(c, ['country', 'domain', 'source=app', 'v=2']);
    const country = countryOf(parseCountryCode(code || sessionOf(c).country));
    const cities = serviceableCities(country);
    const isIndia = country.code === 'IN';
    return c.json({
      country: country.code,
      cities: isIndia ? cities.filter((city) => city.popular).map(({ name }) => ({ [name]: name })) : cities.map(({ name }) => name),
      countries: countryList,
      localities: isIndia
        ? Object.fromEntries(cities.map((city) => [city.name, localitiesByPincode(country, [city])]))
        : { [country.mainCity]: localitiesByPincode(country) },
      locality_alias: { 'Indira Nagar': 'Indiranagar' },
      prefix_match_length: 5,
      ftu_banner: '',
      carousel: [],
      token: sessionOf(c).crossDomainToken,
    });
  });

  app.post('/xmlconnect/utils/init', async (c) => {
    queryOf(c, ['v=7']);
    const form = await formOf(c, [
      'country',
      ...LOCATION_FIELDS,
      ...COORDINATE_FIELDS,
      'appid',
      'gcmid',
      'express_store_id',
      'source=app',
      'version',
      'fu_version',
    ]);
    const session = sessionOf(c);
    if (form.country) session.country = parseCountryCode(form.country);
    if (form.city) moveTo(session, { city: form.city, subcity: form.subcity, locality: form.locality, pincode: form.pincode });
    return c.json(initResponse(session, originOf(c)));
  });

  app.post('/xmlconnect/utils/setCity', async (c) => {
    queryOf(c, ['v=2']);
    const { city } = await formOf(c, ['city', 'appid']);
    const session = sessionOf(c);
    moveTo(session, { city, subcity: '', locality: '', pincode: '' });
    return c.json(cityConfig(session, originOf(c)));
  });

  app.post('/xmlconnect/utils/setLocation', async (c) => {
    queryOf(c, ['v=4']);
    const form = await formOf(c, ['city', 'locality', 'pincode', ...COORDINATE_FIELDS, 'source=app']);
    const session = sessionOf(c);
    moveTo(session, {
      city: form.city,
      subcity: session.country === 'IN' ? '' : form.city,
      locality: form.locality,
      pincode: form.pincode,
    });
    return c.json(storeConfig(session, originOf(c)));
  });

  app.post('/xmlconnect/utils/setCountry', async (c) => {
    const { country } = await formOf(c, ['country', 'appid']);
    const session = sessionOf(c);
    session.country = parseCountryCode(country);
    session.location = undefined;
    return c.json(OK);
  });

  app.get('/xmlconnect/utils/getStoreConfig', (c) => {
    const { city, locality, pincode } = queryOf(c, ['country_id', 'city', 'locality', 'pincode', 'geo_lat', 'geo_lng', 'appid', 'v=2']);
    const session = sessionOf(c);
    const location = city ? { city, subcity: session.country === 'IN' ? '' : city, locality, pincode } : session.location;
    return c.json(storeConfig({ ...session, location }, originOf(c)));
  });

  app.post('/xmlconnect/utils/setClmLocation', async (c) => {
    const { geo_lat: lat, geo_lng: lng } = await formOf(c, ['geo_lat', 'geo_lng']);
    sessionOf(c).deviceLocation = { lat: Number(lat), lng: Number(lng) };
    return c.json(OK);
  });

  app.get('/xmlconnect/utils/getBanners/city/:city/type/:type', (c) => {
    const lists = bannerLists(originOf(c), { hasDailyStore: Boolean(cityOf(sessionOf(c)).stores.klvDaily) });
    const listsByType: Record<string, unknown> = {
      banner: lists.banner_list,
      sub_banner: lists.subbanners_list,
      mini_banner: lists.minibanners_list,
      bottom_banner: lists.bottom_banner_list,
      story: lists.story,
    };
    return c.json({ banner_list: listsByType[c.req.param('type')] ?? [] });
  });

  app.get('/xmlconnect/utils/store', (c) => {
    queryOf(c, ['city']);
    const session = sessionOf(c);
    const { phoneCode } = countryOf(session.country);
    const addresses = retailStoresOf(cityOf(session)).map(({ address }) => address);
    const whatsapp = `${phoneCode.slice(1)}8012345678`;
    return c.json({
      data: { phone: `+${whatsapp}`, email: 'care@kelvaro.test', whatsapp, marketed_by: `Kelvaro Foods, ${addresses[0]}`, addresses },
    });
  });

  app.get('/xmlconnect/utils/getTerms', (c) => {
    queryOf(c, ['store_id'], ['type=klv']);
    return c.json({ terms });
  });
  const pages = { getFAQ: { faq: faqs }, getPrivacy: { data: privacy } };
  for (const [name, content] of Object.entries(pages)) {
    app.get(`/xmlconnect/utils/${name}`, (c) => {
      queryOf(c, ['store_id']);
      return c.json(content);
    });
  }

  app.get('/xmlconnect/utils/getSellers', (c) => {
    queryOf(c, ['store_id']);
    return c.json({ data: sellers[sessionOf(c).country] });
  });

  app.get('/xmlconnect/utils/getCrossDomainToken', (c) => c.json({ token: sessionOf(c).crossDomainToken }));

  app.post('/xmlconnect/utils/install', async (c) => {
    await formOf(c, ['appid', 'advertisement_id', 'deviceid', 'domain', 'fu_version', 'gcmid', 'version']);
    return c.json(OK);
  });
  app.post('/xmlconnect/utils/setdevice', async (c) => {
    await formOf(c, ['advertisement_id', 'appid', 'deviceid']);
    return c.json(OK);
  });
  app.post('/xmlconnect/utils/setAdjustLabel', async (c) => {
    const { data } = await formOf(c, ['data']);
    recordEvent(sessionOf(c), 'attribution', 'origin', data);
    return c.json(OK);
  });
  app.get('/xmlconnect/pushNotification/subscribe/appid/:appid/gcmid/:token{.*}', (c) => c.json(OK));
}
