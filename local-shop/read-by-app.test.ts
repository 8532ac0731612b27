/** @jest-environment node */
import { createAppInitReader } from '@/core/records/app-init-reader';
import { asOnboardingConfig } from '@/core/records/onboarding';
import { asLocalitiesCatalogue, asServiceabilityResult } from '@/core/records/location';
import { asMapOf, type Reader } from '@/core/records/readers';

import { ASHA, init, signIn, testClient } from './test-client';

/** Removes fields that are null, because the app treats them as missing. */
const withoutNulls = (response: unknown) => JSON.parse(JSON.stringify(response, (_, value) => value ?? undefined));
const asConfiguration = createAppInitReader(['country', 'city']);

// Each row has a path, the app's reader for it and the query. One path occurs twice, so the title
// also contains the index of the row.
it.each<[string, Reader<unknown>, Record<string, unknown>]>([
  ['/xmlconnect/utils/onboardingConfigV2', asMapOf(asOnboardingConfig), {}],
  ['/xmlconnect/utils/getAllLocalities', asLocalitiesCatalogue, { country: 'IN', domain: '', source: 'app', v: 2 }],
  ['/xmlconnect/utils/getAllLocalities', asLocalitiesCatalogue, { country: 'AE', domain: '', source: 'app', v: 2 }],
  [
    '/tarvik/customers/location/serviceable-addresses',
    asServiceabilityResult,
    { lat: 12.9784, lng: 77.6408, cc: 'IN', screenName: 'HomeScreen' },
  ],
])('the app accepts every field of the response to %s (request %#)', async (path, read, query) => {
  // The config is fetched first because its entry for India contains the token that the second
  // client sends. The row for AE uses this token too.
  const { IN } = await testClient().get('/xmlconnect/utils/onboardingConfigV2');
  const response = await testClient({ authorization: `Bearer ${IN.token}` }).get(path, query);
  // Fails if the reader drops or changes a field. Nulls are left out of the expected value, but a
  // null inside a list stays, because JSON has no undefined.
  expect(read(response)).toEqual(withoutNulls(response));
});

it('the app accepts every field of the init response, for a guest and for a customer', async () => {
  const client = testClient();
  const places: Record<string, string>[] = [{}, { country: 'AE', city: 'UAE', subcity: 'Dubai', pincode: '999999', locality: 'Al Barsha' }];
  for (const place of places) {
    const response = await init(client, place);
    expect(asConfiguration(response)).toEqual(withoutNulls(response));
    // Signing in after the check makes the first pass test a guest without a place, and the second
    // a customer in Dubai.
    await signIn(client, ASHA);
  }
});
