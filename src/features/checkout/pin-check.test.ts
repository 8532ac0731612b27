import { serve } from '#test/serve';
import { Experiment } from '@/analytics/remote-config-switches';
import { store } from '@/core/cells';
import * as crashLog from '@/core/crash-log';
import { customerInfoWriteAtom } from '@/state/customer';

import { doesPinMatch } from './pin-check';

const [inIndia, inDubai] = [{ postcode: '560038', city: 'Bengaluru' }, { postcode: '999999', city: 'Dubai' }];
const ask = (address: object, here: object | null) =>
  doesPinMatch({ pin: { lat: '1', lng: '2' }, here: here as never, address: address as never, screenName: 'AddressFormScreen' });

test.each([
  ['in the pincode of the address', inIndia, { countryCode: 'IN', pincode: 560038 }, true],
  ['in another pincode', inIndia, { countryCode: 'IN', pincode: 560071 }, false],
  ['in the emirate of the address', inDubai, { countryCode: 'AE', city: 'Marina', state: 'DUBAI' }, true],
  ['nobody knows where', inIndia, null, false],
])('a pin is believed by where the phone is: %s', async (_, address, here, expected) => {
  expect(await ask(address, here)).toBe(expected);
});

test('where the shop decides, only its plain yes counts, and an answer that says nothing is reported', async () => {
  jest.spyOn(Experiment.mapExperiment, 'isNewVariant').mockReturnValue(true);
  const report = jest.spyOn(crashLog, 'logSentry').mockReturnValue(undefined);
  store.set(customerInfoWriteAtom, { logged_in: 1, id: '7', token: 'T' } as never);
  const answers = [{ data: { match: 1 } }, { data: { match: '1' } }, {}];
  const shop = serve({ '/shipping-location/validate': () => answers.shift() });
  const said = [await ask(inIndia, null), await ask(inIndia, null), await ask(inIndia, null)];
  expect(said).toEqual([true, false, false]);
  expect(report).toHaveBeenCalledTimes(1);
  expect(shop.asked('/customers/7/shipping-location/validate')[0]?.form).toMatchObject({ lat: '1', current_lat: '', pincode: '560038', city: 'bengaluru' });
});
