import { Api } from '@/core/api';
import { asAddress } from '@/core/records/address';
import { getAttLockFromStorage, setAttLockToStorage } from '@/core/storage';
import { attribution } from '@/platform/attribution';
import { device } from '@/platform/device';

import { AdjustService, getAdvertisementId } from './adjust';

jest.mock('@/core/api', () => ({ Api: { post: jest.fn(async () => ({})) } }));
jest.mock('@/core/env-config', () => {
  const actual = jest.requireActual('@/core/env-config');
  return { ...actual, EnvConfig: { ...actual.EnvConfig, DISABLE_TRACKING: false } };
});

const settled = () => new Promise((resolve) => setTimeout(resolve, 5));
afterEach(() => jest.restoreAllMocks());

test('an event that is logged before the SDK has started waits for the start', async () => {
  const calls = [jest.spyOn(attribution, 'start'), jest.spyOn(attribution, 'trackEvent')];
  AdjustService.trackEvent('abc123', {});
  await settled();
  expect(attribution.trackEvent).not.toHaveBeenCalled();
  AdjustService.initialize();
  expect(calls.flatMap((call) => call.mock.invocationCallOrder)).toEqual([expect.any(Number), expect.any(Number)]);
});

const REVENUE = { revenueKey: 'revenue', transactionIdKey: 'receipt_id' };
const paid = { revenue: '748.50', receipt_id: 'K1' };

test.each([
  ['only its truthy values, as strings', { quantity: 0, a: '', b: null, c: 2.5, d: true, e: [1, 'x'] }, { c: '2.5', d: 'true', e: '1,x' }],
  ['the real data of the device, even if the caller passes other values', { medium: 'ios', device_id: 'x', fu_version: '9' }, {}],
  ['the experiment that the caller passes', { exp_name: 'quick', exp_variant: '30' }, { exp_name: 'quick', exp_variant: '30' }],
  ['no variant without an experiment', { exp_variant: '30' }, {}],
])('an event contains %s', async (_what, fields, expected) => {
  const sent = jest.spyOn(attribution, 'trackEvent');
  AdjustService.trackEvent('abc123', fields);
  await settled();
  const phone = { medium: 'Android', device_id: device.uniqueId(), fu_version: '0' };
  expect(sent.mock.calls[0]?.[0].callbackParameters).toEqual({ ...expected, ...phone });
});

test('advertising partners receive neither contact details nor an exact location', async () => {
  const sent = jest.spyOn(attribution, 'trackEvent');
  const [address, position] = [JSON.stringify(asAddress({ entity_id: '11', street1: 'Lake View' })), '13.0067,80.2574'];
  const personal = { phone: '9', email: 'a@b', name: 'Asha', content_source: address, content_id: position };
  const common = { route: 'Home', search: 'Adyar,600020', content: '{"id":"1340","name":"Prawns"}', content_ids: '1340,1201' };
  AdjustService.trackEvent('abc123', { ...personal, ...common });
  await settled();
  const [{ callbackParameters, partnerParameters } = {}] = sent.mock.calls[0] ?? [];
  expect(callbackParameters).toMatchObject(personal);
  expect(partnerParameters).toEqual({ ...common, medium: 'Android', fu_version: '0' });
});

test.each([
  [
    'reports its revenue if it has a currency',
    { ...paid, currency: 'INR' },
    { revenue: { amount: 748.5, currency: 'INR' }, deduplicationId: 'K1' },
  ],
  ['reports no revenue without a currency', paid, { revenue: undefined, deduplicationId: undefined }],
])('a purchase event %s', async (_what, fields, expected) => {
  const sent = jest.spyOn(attribution, 'trackEvent');
  AdjustService.trackEvent('abc123', fields, REVENUE);
  await settled();
  expect(sent.mock.calls[0]?.[0]).toMatchObject({ ...expected, callbackParameters: paid });
});

test('the attribution of an install is sent to the server, unless it is empty', async () => {
  let settings: Parameters<typeof attribution.start>[0] | undefined;
  jest.spyOn(attribution, 'start').mockImplementation((options) => void (settings = options));
  AdjustService.initialize();
  settings?.onAttribution({});
  expect(Api.post).not.toHaveBeenCalled();
  jest.mocked(Api.post).mockRejectedValueOnce(new Error('down'));
  settings?.onAttribution({ network: 'Organic' });
  await settled();
  expect(jest.mocked(Api.post).mock.calls).toEqual([
    [expect.objectContaining({ endpoint: '/setAdjustLabel', postData: { data: '{"network":"Organic"}' } })],
  ]);
});

describe('the advertising ID on iOS', () => {
  const NOT_DETERMINED = 0;
  const DENIED = 2;
  const AUTHORISED = 3;
  let status = NOT_DETERMINED;
  let response = AUTHORISED;

  beforeEach(() => {
    jest.replaceProperty(device, 'operatingSystem', 'ios');
    jest.spyOn(attribution, 'getTrackingStatus').mockImplementation(async () => status);
    jest.spyOn(attribution, 'requestTracking').mockImplementation(async () => (status = response));
    jest.spyOn(attribution, 'getIdfa').mockResolvedValue('idfa');
    status = NOT_DETERMINED;
    setAttLockToStorage(0);
  });

  const outcomes = async (calls: number) => {
    const found: (string | null)[] = [];
    for (let call = 0; call < calls; call++) found.push(await getAdvertisementId().catch(() => 'none'));
    return found;
  };

  test.each([
    ['allowed', AUTHORISED, ['idfa', 'idfa', 'none', 'none']],
    ['denied', DENIED, ['none', 'none', 'none', 'none']],
  ])('is read again only after the tracking permission has changed (tracking is %s at first)', async (_what, firstResponse, expected) => {
    response = firstResponse;
    expect(await outcomes(4)).toEqual(expected);
    expect(attribution.requestTracking).toHaveBeenCalledTimes(2);
    // The customer changes the permission in the system settings. Only the first call after that can return the ID.
    response = status = AUTHORISED + DENIED - firstResponse;
    expect(await outcomes(2)).toEqual([response === AUTHORISED ? 'idfa' : 'none', 'none']);
  });

  test('is not read if the server forbids the tracking prompt', async () => {
    await expect(getAdvertisementId(true)).rejects.toBeUndefined();
    expect(attribution.getTrackingStatus).not.toHaveBeenCalled();
    expect(getAttLockFromStorage()).toBeFalsy();
  });
});
