/*
 * Answers questions about map points and addresses: whether a point can be served, which places
 * match a search, and whether a pin fits an address. The handlers first identify the caller, then
 * read the named parameters. Coordinates pass through `pointOf` before `placeAt` looks them up,
 * and `placeInCountry` adds a country check where a mismatch must stop the request. The handlers
 * share no state, so the order of the requests does not matter.
 */
import { ErrorResponse, formOf, InvalidRequest, queryOf } from '../requests';
import type { ShopApp } from '../session';
import type { Point } from '../world/geometry';
import { callerOf, customerSessionOf } from './bearer';
import { addressAt, coordinatesOf, localityOfAddress, matchesAddress, placeAt, searchPlaces, type Place } from './find-locality';

/** Maximum `location_accuracy` in metres. With a higher value, the customer must confirm the device location on the map. */
const REQUIRED_ACCURACY = 200;
/**
 * The empty string is a valid entry: requests may send the parameter without a value.
 */
const SERVICEABILITY_EVENTS = ['', 'current_location', 'map_drag', 'address_confirm'];
const MIN_SEARCH_LENGTH = 4;

/**
 * Empty strings are checked separately because `Number('')` is 0, which would pass as a point on
 * the equator. The negated comparisons also reject `NaN`, for which `> 90` would be false. Exactly
 * 90 and 180 are accepted.
 */
function pointOf({ lat, lng }: { lat: string; lng: string }): Point {
  const point = { lat: Number(lat), lng: Number(lng) };
  if (!lat || !lng || !(Math.abs(point.lat) <= 90) || !(Math.abs(point.lng) <= 180)) {
    throw new InvalidRequest(`invalid coordinates: lat "${lat}", lng "${lng}"`);
  }
  return point;
}

/**
 * A point without any place fails as well, because `undefined` differs from the country code.
 * Callers can therefore rely on getting a place.
 */
function placeInCountry(countryCode: string, point: Point): Place {
  const place = placeAt(point);
  if (place?.country.code !== countryCode) throw new ErrorResponse('Country code mismatch');
  return place;
}

export function placeRoutes(app: ShopApp) {
  app.get('/customers/location/serviceable-addresses', (c) => {
    callerOf(c);
    const query = queryOf(
      c,
      ['lat', 'lng', 'cc', 'screenName'],
      ['pincode', 'locality', 'city', 'serviceability_check_only', 'event', 'addressId', 'customerId', 'location_accuracy'],
    );
    if (!SERVICEABILITY_EVENTS.includes(query.event)) throw new InvalidRequest(`unknown event "${query.event}"`);
    // For an address without a map pin, use the middle of its locality.
    const localityWithoutPin = !query.lat && !query.lng ? localityOfAddress(query.cc, query) : undefined;
    // If the address has no known locality either, `pointOf` gets the empty coordinates and
    // rejects the request.
    const point = localityWithoutPin ?? pointOf(query);
    const place = placeInCountry(query.cc, point);
    // A pin outside all localities, such as one in the sea, is not reported as being elsewhere,
    // since there is no locality to compare with the address.
    const isPinElsewhere = query.addressId && place.locality && !matchesAddress(place.locality, query);
    const needGeoTagCorrection = Boolean(localityWithoutPin || isPinElsewhere);
    return c.json({
      isServiceableLocation: place.isServiceable,
      canRedirectToHome: place.isServiceable && !needGeoTagCorrection && Number(query.location_accuracy) <= REQUIRED_ACCURACY,
      needGeoTagCorrection,
      data: addressAt(point, place),
    });
  });

  app.get('/customers/location/autocomplete', (c) => {
    if (callerOf(c).isCustomer) throw new InvalidRequest('the search needs the cross-domain token, not that of the customer');
    const { searchText, cc } = queryOf(c, ['searchText', 'cc', 'screenName']);
    if (searchText.length < MIN_SEARCH_LENGTH) throw new InvalidRequest(`search text too short: "${searchText}"`);
    return c.json({ data: searchPlaces(searchText, cc) });
  });

  app.get('/customers/location/details', (c) => {
    callerOf(c);
    // The id from a search result is turned back into coordinates here, for results that came
    // without them.
    const coordinates = coordinatesOf(queryOf(c, ['placeId', 'screenName']).placeId);
    if (!coordinates) throw new ErrorResponse('This location was not found');
    return c.json({ data: coordinates });
  });

  app.get('/customers/location/centroid', (c) => {
    callerOf(c);
    const query = queryOf(c, ['screenName'], ['locality', 'city', 'pincode', 'cc']);
    const locality = localityOfAddress(query.cc, query);
    if (!locality) throw new ErrorResponse('Locality not found');
    return c.json({ data: { lat: locality.lat, lng: locality.lng } });
  });

  app.get('/customers/location/geolocation-validation', (c) => {
    callerOf(c);
    const query = queryOf(c, ['lat', 'lng', 'city', 'locality', 'pincode', 'cc', 'screenName']);
    const { locality } = placeInCountry(query.cc, pointOf(query));
    // There is no locality to name, so the answer has no message to confirm.
    if (!locality) return c.json({ can_save_geolocation: false });
    if (matchesAddress(locality, query)) return c.json({ can_save_geolocation: true });
    return c.json({ can_save_geolocation: false, message: `The pin is in ${locality.name}. Continue?` });
  });

  app.post('/customers/:customerId/shipping-location/validate', async (c) => {
    customerSessionOf(c, c.req.param('customerId'));
    queryOf(c, ['screenName']);
    const form = await formOf(c, ['lat', 'lng', 'current_lat', 'current_lng', 'country', 'pincode', 'city']);
    const place = placeAt(pointOf(form));
    // In India the pincode decides and the city is ignored. Elsewhere the city must match too, and
    // the form has to send it in lower case: `dubai` matches Dubai.
    const matches =
      place?.country.code === form.country &&
      place.locality?.pincode.pincode === form.pincode &&
      (form.country === 'IN' || place.locality.city.name.toLowerCase() === form.city);
    return c.json({ data: { match: matches ? 1 : 0 } });
  });

  app.get('/3rd-party/mmi/reverse-geocode', (c) => {
    callerOf(c);
    const point = pointOf(queryOf(c, ['lat', 'lng', 'v=2'], ['country']));
    const place = placeAt(point);
    if (!place) return c.json({ results: [] });
    // The empty street comes first, so a street from `addressAt` replaces it and the field is
    // present either way.
    const { area, city, subcity, state, locality, pincode, street, formattedAddress } = { street: '', ...addressAt(point, place) };
    if (place.country.code === 'IN') {
      return c.json({ results: [{ area, state, city, locality, pincode, street, formatted_address: formattedAddress }] });
    }
    // Outside India the `subcity` also serves as the city, so a point in Deira gives Dubai instead
    // of UAE. The pincode is left out.
    return c.json({ results: [{ area, state, city: subcity, subcity, locality, street, formatted_address: formattedAddress }] });
  });
}
