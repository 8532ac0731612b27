/** @jest-environment node */
import { ASHA, signIn, testClient } from '../test-client';
import { remotePoints } from '../world/places';

/**
 * `get` sends this token unless a test passes its own authorization. An empty string also counts
 * as a value, so the request without a token has to pass '' instead of leaving the argument out.
 */
const GUEST = 'Bearer xd-00000000-0000-4000-8000-000000000000';
const get = (path: string, query: Record<string, string>, authorization = GUEST) => testClient({ authorization }).get(path, query);

/**
 * The query is spread last, so a test can replace the country or the event, for example with
 * `event: ''`, and keep the other defaults.
 */
const check = (query: Record<string, string>) =>
  get('/customers/location/serviceable-addresses', { cc: 'IN', screenName: 'DeliveryLocationMapScreen', event: 'map_drag', ...query });

const at = ({ lat, lng }: { lat: number; lng: number }) => ({ lat: String(lat), lng: String(lng) });

describe('serviceable-addresses', () => {
  // Each row holds the test name, the query, the expected serviceability and a part of the
  // expected address. Fields that a row leaves out are not compared, so the row for Devanahalli
  // does not check the city.
  it.each([
    [
      'a point in India',
      { cc: 'IN', lat: '12.9719', lng: '77.6412' },
      true,
      { city: 'Bengaluru', subcity: 'Bengaluru', pincode: '560038', area: 'India' },
    ],
    [
      'a point in the UAE',
      { cc: 'AE', lat: '25.112', lng: '55.201' },
      true,
      { city: 'UAE', subcity: 'Dubai', locality: 'Al Barsha', pincode: '999999' },
    ],
    ['an area without a store', { cc: 'IN', lat: '13.2468', lng: '77.712' }, false, { locality: 'Devanahalli', pincode: '562110' }],
    ['the sea near a beach with delivery', { cc: 'IN', lat: '19.06', lng: '72.81' }, false, { locality: '', area: 'India' }],
    ['the open sea', { cc: 'IN', ...at(remotePoints.arabianSea) }, false, { locality: '' }],
  ])('recognises %s', async (_, query, isServiceable, place) => {
    // No row sends an `addressId` or leaves the coordinates empty, so none of them may ask for a
    // correction of the map pin.
    expect(await check(query)).toMatchObject({ isServiceableLocation: isServiceable, needGeoTagCorrection: false, data: place });
  });

  it('rejects a point in another country', async () => {
    // Both points are sent with the default country IN. The first lies in the UAE, the second in
    // no known place at all, and the customer gets the same message for both.
    for (const point of [{ lat: '25.1107', lng: '55.2003' }, at(remotePoints.london)]) {
      expect(await check(point)).toMatchObject({ status: 'error', message: 'Country code mismatch' });
    }
  });

  it('sends the customer to the map if the device location is inaccurate, or if the map pin of the address is wrong or missing', async () => {
    const point = { lat: '12.9784', lng: '77.6408', event: '' };
    // The limit is 200 metres: 20 is within it, 1500 is not. Everything else in the two requests
    // is equal, so the accuracy alone decides.
    expect(await check({ ...point, location_accuracy: '20' })).toMatchObject({ canRedirectToHome: true });
    expect(await check({ ...point, location_accuracy: '1500' })).toMatchObject({ canRedirectToHome: false });
    const address = { addressId: '7', city: 'Bengaluru', pincode: '560102', locality: 'HSR Layout' };
    // The pin lies in Indiranagar (560038), but the address names HSR Layout (560102). The pin
    // therefore counts as wrong, which also rules out the redirect.
    expect(await check({ ...point, ...address })).toMatchObject({ canRedirectToHome: false, needGeoTagCorrection: true });
    // Without coordinates, the server takes the middle of the address's locality. The returned
    // pincode 560102 shows that the point came from the address.
    expect(await check({ ...address, lat: '', lng: '', event: '' })).toMatchObject({
      needGeoTagCorrection: true,
      data: { pincode: '560102' },
    });
  });

  it('rejects requests without a token', async () => {
    // The token is checked before the parameters and the country, so the error must be the one
    // about authentication, whatever the coordinates are.
    const response = await get('/customers/location/serviceable-addresses', { lat: '1', lng: '1', cc: 'IN', screenName: 'HomeScreen' }, '');
    expect(response).toEqual({ status: 'error', message: 'Authentication Failed' });
  });
});

it('the address search finds localities and landmarks of the country', async () => {
  const search = async (searchText: string, cc: string) =>
    (await get('/customers/location/autocomplete', { searchText, cc, screenName: 'SelectAddressScreen' })).data;
  const found = await search('indiranagar', 'IN');
  expect(found[0]).toMatchObject({ locality: 'Indiranagar', countryCode: 'IN', lat: 12.9784 });
  // Some results carry just a `placeId`. Their coordinates take a second request to `details`,
  // which the next lines make.
  const unplaced = found.find((result: { lat?: number }) => result.lat === undefined);
  const { data } = await get('/customers/location/details', { placeId: unplaced.placeId, screenName: 'SelectAddressScreen' });
  // Two digits of precision allow a difference of less than 0.005 degrees, so the result need not
  // be the exact point of the locality.
  expect(data.lat).toBeCloseTo(12.978, 2);
  expect(await search('indiranagar', 'AE')).toEqual([]);
});

it('returns the middle of the locality of a saved address', async () => {
  const centroid = (query: Record<string, string>) => get('/customers/location/centroid', { screenName: 'HomeScreen', ...query });
  expect(await centroid({ locality: 'Deira', city: 'Dubai', pincode: '999999', cc: 'AE' })).toEqual({
    data: { lat: 25.2697, lng: 55.3195 },
  });
  // `all` names no locality and the city has its other spelling, yet the answer has to be the
  // point that belongs to 560102.
  expect(await centroid({ locality: 'all', city: 'Bangalore', pincode: '560102', cc: 'IN' })).toEqual({
    data: { lat: 12.9116, lng: 77.6389 },
  });
  expect(await centroid({ locality: 'Atlantis', city: 'Bengaluru', pincode: '1', cc: 'IN' })).toMatchObject({ status: 'error' });
});

it('asks for confirmation if a new map pin is in another locality than the address', async () => {
  // The address stays the same in both calls and only the pin moves, so a different answer can
  // come only from the pin.
  const validate = (lat: string, lng: string) =>
    get('/customers/location/geolocation-validation', {
      lat,
      lng,
      city: 'Bengaluru',
      locality: 'Indiranagar',
      pincode: '560038',
      cc: 'IN',
      screenName: 'DeliveryLocationMapScreen',
    });
  expect(await validate('12.979', '77.641')).toEqual({ can_save_geolocation: true });
  // This pin is about 0.018 degrees further south. The message names the locality of the pin, not
  // that of the address, so that the customer can judge the difference.
  expect(await validate('12.961', '77.6387')).toEqual({ can_save_geolocation: false, message: 'The pin is in Domlur. Continue?' });
});

it('returns the address at the given coordinates, or no result far away from all localities', async () => {
  const geocode = (point: { lat: number; lng: number }, country: string) =>
    get('/3rd-party/mmi/reverse-geocode', { country, ...at(point), v: '2' });
  expect((await geocode({ lat: 12.9784, lng: 77.6408 }, 'IN')).results[0]).toMatchObject({
    area: 'India',
    city: 'Bengaluru',
    locality: 'Indiranagar',
    pincode: '560038',
    street: '100 Feet Road',
  });
  // The request says IN although the point is in Dubai. The answer must follow the coordinates,
  // not the `country` parameter.
  const [dubai] = (await geocode({ lat: 25.2697, lng: 55.3195 }, 'IN')).results;
  expect(dubai).toMatchObject({ area: 'United Arab Emirates', city: 'Dubai', locality: 'Deira' });
  // Addresses outside India are returned without a pincode, although the serviceability check
  // reports 999999 for the UAE.
  expect(dubai).not.toHaveProperty('pincode');
  // A point without a known place is a normal empty result here, whereas the serviceability check
  // answers it with an error.
  expect(await geocode(remotePoints.london, 'IN')).toEqual({ results: [] });
});

it('compares a map pin with an address only for the customer who is signed in', async () => {
  const { token, id } = (await signIn(testClient(), ASHA)).response;
  // Each call creates a new client, so the bearer token is all that connects the request with the
  // earlier sign-in.
  const validate = (customerId: string, pincode: string, authorization = `Bearer ${token}`) =>
    testClient({ authorization }).post(`/customers/${customerId}/shipping-location/validate?screenName=AddressFormScreen`, {
      lat: 12.9784,
      lng: 77.6408,
      current_lat: '',
      current_lng: '',
      country: 'IN',
      pincode,
      city: 'bengaluru',
    });
  expect(await validate(id, '560038')).toEqual({ data: { match: 1 } });
  expect(await validate(id, '560102')).toEqual({ data: { match: 0 } });
  // The token is valid but belongs to another customer than the one in the path. The next line
  // tries the reverse: the right customer with the guest token.
  expect(await validate('8', '560038')).toMatchObject({ status: 'error' });
  expect(await validate(id, '560038', GUEST)).toMatchObject({ status: 'error' });
});

it('tracks the rider from the store to the door', async () => {
  const client = testClient();
  const { token, id } = (await signIn(client, ASHA)).response;
  const active = async () => (await client.get('/xmlconnect/customer/activeorders', { np_app_code: true })).active_orders;
  expect(await active()).toEqual([]);
  await client.request('/shop/orders', { method: 'POST' });
  const [{ number }] = await active();
  // All later times count from this moment, not from the previous call: `after(9)` means nine
  // minutes after the order, even when it follows `after(3)`.
  const placed = Date.now();
  const after = async (minutes: number) => {
    // Both requests run while the clock is replaced, so the tracking data and the order list
    // describe the same moment. Only `Date.now()` is changed; `new Date()` without arguments still
    // gives the real time.
    const clock = jest.spyOn(Date, 'now').mockReturnValue(placed + minutes * 60_000);
    const { data } = await get(`/customers/${id}/order-tracking/${number}/location`, { screenName: 'HomeScreen' }, `Bearer ${token}`);
    const [order] = await active();
    clock.mockRestore();
    return { ...data, order };
  };
  // One minute has passed and nine remain, so the delivery takes ten minutes in all. The status
  // stays empty until the rider has the order.
  expect(await after(1)).toMatchObject({ deliveryStatus: '', eta: { etaInMinutes: 9 }, order: { status: 'pending' } });
  const early = await after(3);
  const late = await after(9);
  expect(late).toMatchObject({ deliveryStatus: 'pickedup', order: { status: 'complete' } });
  expect(early.location).not.toEqual(late.location);
  // `route` is a JSON string inside the JSON response, so it is parsed separately. Its last pair
  // is the door, where the rider has to be after 10.5 minutes.
  const [lat, lng] = JSON.parse(late.route).at(-1);
  expect(await after(10.5)).toMatchObject({ deliveryStatus: 'arrived', location: { latitude: lat, longitude: lng } });
  expect(await after(12)).toMatchObject({ deliveryStatus: 'delivered', order: { delivered: 1 } });
  // At 12 minutes the order was still listed as delivered. By 40 minutes it must have left the
  // list, so destructuring the empty array gives `undefined`.
  expect((await after(40)).order).toBeUndefined();
  expect(await get(`/customers/${id}/order-tracking/1/location`, { screenName: 'HomeScreen' }, `Bearer ${token}`)).toMatchObject({
    status: 'error',
  });
});

describe('events', () => {
  const event = {
    medium: 'android',
    appId: 'k3',
    appVersion: '7.4.1',
    cpVersion: '0',
    customerId: '',
    eventName: 'checkout_acc_search_result_select',
    payload: { placeId: 'p-77' },
    exp_name: '',
    exp_variant: '',
  };
  const send = async (body: object) => {
    const headers = { 'content-type': 'application/json', authorization: 'Bearer ' };
    // This calls `request` directly because the test needs the HTTP status as well as the body.
    // The authorization header carries no token, and known events are accepted all the same.
    const response = await testClient().request('/customer-app/events', { method: 'POST', headers, body: JSON.stringify(body) });
    return [response.status, await response.json()];
  };

  it('accepts known events, and rejects events with an unknown name or payload field', async () => {
    const silent = jest.spyOn(console, 'error').mockImplementation(() => undefined);
    expect(await send(event)).toEqual([200, { status: 'success' }]);
    expect((await send({ ...event, eventName: 'acc_serch' }))[0]).toBe(400);
    // The spread replaces the whole payload, so `placeId` is gone and `place` is the unknown
    // field.
    expect((await send({ ...event, payload: { place: 'p-77' } }))[0]).toBe(400);
    silent.mockRestore();
  });
});
