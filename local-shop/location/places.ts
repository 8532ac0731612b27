import { InvalidRequest, formOf, queryOf, ErrorResponse } from '../requests';
import type { ShopApp } from '../session';
import type { Point } from '../world/geometry';
import { callerOf, customerSessionOf } from './bearer';
import { describe, isNamed, placeAt, positionOf, search, settlementNamed, type Found } from './find-place';

/** Location accuracy in metres. A less accurate location must be confirmed on the map. */
const GOOD_ACCURACY = 200;
const CHECK_EVENTS = ['', 'current_location', 'map_drag', 'address_confirm'];
const SHORTEST_SEARCH = 4;

function pointOf({ lat, lng }: { lat: string; lng: string }): Point {
  const point = { lat: Number(lat), lng: Number(lng) };
  if (!lat || !lng || !(Math.abs(point.lat) <= 90) || !(Math.abs(point.lng) <= 180)) {
    throw new InvalidRequest(`not a position: lat "${lat}", lng "${lng}"`);
  }
  return point;
}

function foundIn(countryCode: string, point: Point): Found {
  const found = placeAt(point);
  if (found?.country.code !== countryCode) throw new ErrorResponse('Country code mismatch');
  return found;
}

export function placeRoutes(app: ShopApp) {
  app.get('/customers/location/serviceable-addresses', (c) => {
    callerOf(c);
    const asked = queryOf(
      c,
      ['lat', 'lng', 'cc', 'screenName'],
      ['pincode', 'locality', 'city', 'serviceability_check_only', 'event', 'addressId', 'customerId', 'location_accuracy'],
    );
    if (!CHECK_EVENTS.includes(asked.event)) throw new InvalidRequest(`unknown event "${asked.event}"`);
    const unpinned = !asked.lat && !asked.lng ? settlementNamed(asked.cc, asked) : undefined;
    const point = unpinned?.locality ?? pointOf(asked);
    const found = foundIn(asked.cc, point);
    const misplaced = asked.addressId && found.settlement && !isNamed(found.settlement, asked);
    const needGeoTagCorrection = Boolean(unpinned || misplaced);
    return c.json({
      isServiceableLocation: found.served,
      canRedirectToHome: found.served && !needGeoTagCorrection && Number(asked.location_accuracy) <= GOOD_ACCURACY,
      needGeoTagCorrection,
      data: describe(point, found),
    });
  });

  app.get('/customers/location/autocomplete', (c) => {
    if (callerOf(c).isCustomer) throw new InvalidRequest('the search takes the cross-domain token');
    const { searchText, cc } = queryOf(c, ['searchText', 'cc', 'screenName']);
    if (searchText.length < SHORTEST_SEARCH) throw new InvalidRequest(`search for only "${searchText}"`);
    return c.json({ data: search(searchText, cc) });
  });

  app.get('/customers/location/details', (c) => {
    callerOf(c);
    const position = positionOf(queryOf(c, ['placeId', 'screenName']).placeId);
    if (!position) throw new ErrorResponse('This location was not found');
    return c.json({ data: position });
  });

  app.get('/customers/location/centroid', (c) => {
    callerOf(c);
    const asked = queryOf(c, ['screenName'], ['locality', 'city', 'pincode', 'cc']);
    const settlement = settlementNamed(asked.cc, asked);
    if (!settlement) throw new ErrorResponse('Locality not found');
    return c.json({ data: { lat: settlement.locality.lat, lng: settlement.locality.lng } });
  });

  app.get('/customers/location/geolocation-validation', (c) => {
    callerOf(c);
    const asked = queryOf(c, ['lat', 'lng', 'city', 'locality', 'pincode', 'cc', 'screenName']);
    const { settlement } = foundIn(asked.cc, pointOf(asked));
    if (settlement && isNamed(settlement, asked)) return c.json({ can_save_geolocation: true });
    if (!settlement) return c.json({ can_save_geolocation: false });
    return c.json({ can_save_geolocation: false, message: `The pin is in ${settlement.locality.name}. Continue?` });
  });

  app.post('/customers/:customerId/shipping-location/validate', async (c) => {
    customerSessionOf(c, c.req.param('customerId'));
    queryOf(c, ['screenName']);
    const asked = await formOf(c, ['lat', 'lng', 'current_lat', 'current_lng', 'country', 'pincode', 'city']);
    const found = placeAt(pointOf(asked));
    const fits =
      found?.country.code === asked.country &&
      found.settlement?.pincode.pincode === asked.pincode &&
      (asked.country === 'IN' || found.settlement.city.name.toLowerCase() === asked.city);
    return c.json({ data: { match: fits ? 1 : 0 } });
  });

  app.get('/3rd-party/mmi/reverse-geocode', (c) => {
    callerOf(c);
    const point = pointOf(queryOf(c, ['lat', 'lng', 'v=2'], ['country']));
    const found = placeAt(point);
    if (!found) return c.json({ results: [] });
    const { area, city, subcity, state, locality, pincode, street, formattedAddress } = { street: '', ...describe(point, found) };
    if (found.country.code === 'IN') {
      return c.json({ results: [{ area, state, city, locality, pincode, street, formatted_address: formattedAddress }] });
    }
    return c.json({ results: [{ area, state, city: subcity, subcity, locality, street, formatted_address: formattedAddress }] });
  });
}
