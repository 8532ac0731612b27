import { mockServer } from '#test/mock-server';
import { Experiment } from '@/analytics/feature-flags';
import { store } from '@/core/atoms';
import * as crashLog from '@/core/crash-log';
import { GeolocationError, GeolocationErrorCodes } from '@/core/errors';
import { customerInfoWriteAtom } from '@/state/customer';

import { doesPinMatch } from './pin-check';

const [inIndia, inDubai] = [
  { postcode: '560038', city: 'Bengaluru' },
  { postcode: '999999', city: 'Dubai' },
];
const permissionDenied = new GeolocationError('No permission', { PERMISSION_DENIED: GeolocationErrorCodes.PERMISSION_DENIED });
const noPosition = new GeolocationError('No position', { TIMEOUT: GeolocationErrorCodes.TIMEOUT });
const checkPin = (address: object, here: object) =>
  doesPinMatch({ pin: { lat: '1', lng: '2' }, address: address as never, screenName: 'AddressFormScreen' }, async () => {
    if (here instanceof Error) throw here;
    return here as never;
  });

test.each([
  ['true if the device is in the pincode of the address', inIndia, { countryCode: 'IN', pincode: 560038 }, true],
  ['false if the device is in another pincode', inIndia, { countryCode: 'IN', pincode: 560071 }, false],
  ['true if the device is in the emirate of the address', inDubai, { countryCode: 'AE', city: 'Marina', state: 'DUBAI' }, true],
  ['false if the location permission is denied', inIndia, permissionDenied, false],
  ["false if the device can't determine its position", inIndia, noPosition, false],
])('doesPinMatch returns %s', async (_, address, here, expected) => {
  expect(await checkPin(address, here)).toBe(expected);
});

test("doesPinMatch throws if the request for the address at the device's position fails", async () => {
  await expect(checkPin(inIndia, new Error('lost'))).rejects.toThrow('lost');
});

test('in the map experiment, a pin matches only if the server returns the number 1', async () => {
  jest.spyOn(Experiment.mapExperiment, 'isNewVariant').mockReturnValue(true);
  const report = jest.spyOn(crashLog, 'logSentry').mockReturnValue(undefined);
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7', token: 'T' } as never);
  const responses = [{ data: { match: 1 } }, { data: { match: '1' } }, {}, new Error('lost')];
  const server = mockServer({ '/shipping-location/validate': () => responses.shift() });
  const results = [
    await checkPin(inIndia, permissionDenied),
    await checkPin(inIndia, permissionDenied),
    await checkPin(inIndia, permissionDenied),
    await checkPin(inIndia, permissionDenied),
  ];
  expect(results).toEqual([true, false, false, false]);
  expect(report).toHaveBeenCalledTimes(1);
  expect(server.requestsTo('/customers/7/shipping-location/validate')[0]?.form).toMatchObject({
    lat: '1',
    current_lat: '',
    pincode: '560038',
    city: 'bengaluru',
  });
});
