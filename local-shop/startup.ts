/*
 * Answers the requests with which the app sets itself up: it chooses a country and a place, and
 * loads banners, tokens and store details. The session is the shared state. The init, setCity,
 * setLocation and setCountry handlers change its country or location first, and those that return
 * a configuration build it from the updated session afterwards. Country codes from requests pass
 * through one check before they are stored or used. Some other routes only read their fields and
 * confirm.
 */
import { bannerLists } from './data/home-page';
import { cityOf, countryList, countryOf, localitiesByPincode, moveTo, serviceableCities } from './delivery-location';
import { cityConfig, initResponse } from './init-response';
import { bannerUrl, mapTiles } from './pictures/image-urls';
import { formOf, InvalidRequest, queryOf } from './requests';
import { originOf, recordEvent, sessionOf, type Session, type ShopApp } from './session';
import { storeConfig } from './stores';
import { countries, type Country, type CountryCode } from './world/places';

const OK = { status: 'success' };

/**
 * Returns the code from the country table instead of casting the text, so the result is a real
 * CountryCode. The comparison is exact: "in" doesn't match "IN" and throws.
 */
function parseCountryCode(text: string): CountryCode {
  const code = countries.find((country) => country.code === text)?.code;
  if (!code) throw new InvalidRequest(`unknown country "${text}"`);
  return code;
}

/**
 * Builds the entry of one country. The token belongs to the session, so it is the same in each
 * entry.
 */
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

/**
 * Only init receives all four. The form of setLocation has no subcity, so that handler derives it
 * from the city.
 */
const LOCATION_FIELDS = ['city', 'subcity', 'locality', 'pincode'] as const;
const COORDINATE_FIELDS = ['geoLat', 'geoLng'] as const;

export function startupRoutes(app: ShopApp) {
  app.get('/xmlconnect/utils/onboardingConfigV2', (c) => {
    queryOf(c, []);
    const session = sessionOf(c);
    // The body describes all countries, keyed by code. This header tells which of them the session
    // currently uses.
    c.header('x-geo-country', session.country);
    return c.json(Object.fromEntries(countries.map((country) => [country.code, onboardingConfig(country, session, originOf(c))])));
  });

  app.get('/xmlconnect/utils/migrateRN', (c) => {
    queryOf(c, []);
    return c.json({});
  });

  app.get('/xmlconnect/utils/getAllLocalities', (c) => {
    // An empty country parameter falls back to the country of the session.
    const { country: code } = queryOf(c, ['country', 'domain', 'source=app', 'v=2']);
    const country = countryOf(parseCountryCode(code || sessionOf(c).country));
    const cities = serviceableCities(country);
    const isIndia = country.code === 'IN';
    // The shapes depend on the country. India gets its popular cities as objects such as { Mumbai:
    // 'Mumbai' }, but localities for all serviceable cities, grouped by city. Other countries get
    // a plain list of city names, and all localities under the main city.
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
    // The country is checked first, so an unknown one throws before the location changes. An empty
    // country or city keeps the value that the session already has.
    if (form.country) session.country = parseCountryCode(form.country);
    if (form.city) moveTo(session, { city: form.city, subcity: form.subcity, locality: form.locality, pincode: form.pincode });
    return c.json(initResponse(session, originOf(c)));
  });

  app.post('/xmlconnect/utils/setCity', async (c) => {
    queryOf(c, ['v=2']);
    const { city } = await formOf(c, ['city', 'appid']);
    const session = sessionOf(c);
    // Only the city is known here. The other parts are passed as empty strings, not taken from the
    // previous place.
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
    // The old location belongs to the previous country. If the new code is unknown, the line above
    // throws first, and both values stay as they were.
    session.location = undefined;
    return c.json(OK);
  });

  app.get('/xmlconnect/utils/getStoreConfig', (c) => {
    const { city, locality, pincode } = queryOf(c, ['country_id', 'city', 'locality', 'pincode', 'geo_lat', 'geo_lng', 'appid', 'v=2']);
    const session = sessionOf(c);
    const location = city ? { city, subcity: session.country === 'IN' ? '' : city, locality, pincode } : session.location;
    // The query is only a preview: the location goes into a copy of the session, so the customer
    // doesn't move. The copy is shallow, so objects inside it are still shared with the session.
    return c.json(storeConfig({ ...session, location }, originOf(c)));
  });

  app.post('/xmlconnect/utils/setClmLocation', async (c) => {
    const { geo_lat: lat, geo_lng: lng } = await formOf(c, ['geo_lat', 'geo_lng']);
    // This is kept apart from the delivery location, which stays unchanged. The form contains
    // text, hence the conversion to numbers.
    sessionOf(c).deviceLocation = { lat: Number(lat), lng: Number(lng) };
    return c.json(OK);
  });

  app.get('/xmlconnect/utils/getBanners/city/:city/type/:type', (c) => {
    // The banners depend on the city of the session, not on the one in the path.
    const lists = bannerLists(originOf(c), { hasDailyStore: Boolean(cityOf(sessionOf(c)).stores.klvDaily) });
    const listsByType: Record<string, unknown> = {
      banner: lists.banner_list,
      sub_banner: lists.subbanners_list,
      mini_banner: lists.minibanners_list,
      bottom_banner: lists.bottom_banner_list,
      story: lists.story,
    };
    // An unknown type gives an empty list instead of an error.
    return c.json({ banner_list: listsByType[c.req.param('type')] ?? [] });
  });

  app.get('/xmlconnect/utils/getCrossDomainToken', (c) => c.json({ token: sessionOf(c).crossDomainToken }));

  app.post('/xmlconnect/utils/install', async (c) => {
    // The values aren't stored. Without the await, the handler would confirm before the form has
    // been read, and a rejected form couldn't change the response.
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
  // The pattern lets the token contain slashes, which a plain path parameter wouldn't match.
  app.get('/xmlconnect/pushNotification/subscribe/appid/:appid/gcmid/:token{.*}', (c) => c.json(OK));
}
