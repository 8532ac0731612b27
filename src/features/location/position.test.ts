/*
 * Tests how getCurrentLocation and checkIsLocationPermissionGranted depend on the location
 * service, the permission and the position source, with the device and the source mocked. setUp
 * prepares the answers of both mocks; locate then runs one request and collects the callbacks, the
 * position or error, and the number of permission requests. The table covers the permission cases
 * of both systems, the later tests a disabled service, device errors and the timeout.
 */
import { device } from '@/platform/device';
import { positionSource } from '@/platform/position';
import type { PositionPermission } from '@/platform/position/types';

import { checkIsLocationPermissionGranted, getCurrentLocation } from './position';

jest.mock('@/platform/position', () => ({
  positionSource: { readPermission: jest.fn(), requestPermission: jest.fn(), readPosition: jest.fn() },
}));
jest.mock('@/platform/device', () => ({
  device: { operatingSystem: 'android', isLocationServiceOn: jest.fn(async () => true) },
}));

const source = jest.mocked(positionSource);
const isServiceOn = jest.mocked(device.isLocationServiceOn);
/**
 * Some tests compare by identity, so the position has to come back as this very object.
 */
const here = { coords: { latitude: 12.97, longitude: 77.64, accuracy: 9 }, timestamp: 1 };

interface DeviceState {
  system?: 'android' | 'ios';
  permission?: PositionPermission;
  permissionAfterRequest?: PositionPermission;
}
function setUp({ system = 'android', permission = 'granted', permissionAfterRequest = 'granted' }: DeviceState = {}) {
  // The mocked device is shared by all tests, so the system is set each time; otherwise an iOS
  // case would carry over to the next test.
  Object.assign(device, { operatingSystem: system });
  isServiceOn.mockResolvedValue(true);
  source.readPermission.mockResolvedValue(permission);
  source.requestPermission.mockResolvedValue(permissionAfterRequest);
  source.readPosition.mockResolvedValue(here);
}
// Clears the recorded calls, on which the request counts depend; the prepared answers stay until
// setUp replaces them.
beforeEach(() => jest.clearAllMocks());

/** Returns the callbacks in the order of their calls, the result, and the number of permission requests. */
async function locate() {
  const steps: string[] = [];
  const step = (name: string) => () => void steps.push(name);
  // An error becomes the result, so that failures and positions can be compared in the same way.
  const result = await getCurrentLocation({
    onRequestPermission: step('requested'),
    onGrantPermission: step('granted'),
    onRejectPermission: step('rejected'),
  }).catch((error: unknown) => error);
  return { steps, result, requests: source.requestPermission.mock.calls.length };
}
const rejected = expect.objectContaining({ code: 1, permissionDenied: 1, noLocationService: undefined });

// Cases without steps expect no callback at all. On iOS the request is made even if readPermission
// answers 'granted', as in the last case, and the callbacks aren't called.
test.each<[string, DeviceState, { steps?: string[]; requests: number; result: unknown }]>([
  ['returns the position without a request if the permission is already granted', {}, { requests: 0, result: here }],
  [
    'returns the position after the customer grants the permission',
    { permission: 'askable' },
    { steps: ['requested', 'granted'], requests: 1, result: here },
  ],
  [
    'throws after the customer denies the permission',
    { permission: 'askable', permissionAfterRequest: 'blocked' },
    { steps: ['requested', 'rejected'], requests: 1, result: rejected },
  ],
  ['throws without a request if the permission is blocked', { permission: 'blocked' }, { requests: 0, result: rejected }],
  ['requests the permission on iOS and returns the position', { system: 'ios', permission: 'askable' }, { requests: 1, result: here }],
  ['throws on iOS if the permission is denied', { system: 'ios', permissionAfterRequest: 'blocked' }, { requests: 1, result: rejected }],
])('getCurrentLocation %s', async (_, deviceState, { steps = [], ...expected }) => {
  setUp(deviceState);
  expect(await locate()).toEqual({ steps, ...expected });
  expect(source.readPosition).toHaveBeenCalledTimes(expected.result === here ? 1 : 0);
});

test('no permission is requested while the location service of the device is off', async () => {
  setUp({ permission: 'askable' });
  // A failed query of the service counts as off: both cases give code 4.
  for (const isOn of [Promise.resolve(false), Promise.reject(new Error('unknown'))]) {
    isServiceOn.mockReturnValueOnce(isOn);
    expect(await locate()).toMatchObject({ requests: 0, result: { code: 4, noLocationService: 4, permissionDenied: undefined } });
  }
  // Three calls follow: service off, service on but permission still askable, and service on with
  // the permission granted. Only the last returns true.
  isServiceOn.mockResolvedValueOnce(false);
  expect(await checkIsLocationPermissionGranted()).toBe(false);
  expect(await checkIsLocationPermissionGranted()).toBe(false);
  source.readPermission.mockResolvedValueOnce('granted');
  expect(await checkIsLocationPermissionGranted()).toBe(true);
});

test('a position request keeps the error code of the device, and times out after 30 seconds', async () => {
  setUp();
  source.readPosition.mockRejectedValueOnce({ code: 2, message: 'no signal' });
  expect((await locate()).result).toMatchObject({ code: 2, message: 'no signal', positionUnavailable: 2, timeout: undefined });

  jest.useFakeTimers();
  source.readPosition.mockReturnValueOnce(new Promise(() => undefined));
  // Not awaited yet, because the position never arrives: the clock has to reach 30 seconds first.
  const lost = locate();
  await jest.advanceTimersByTimeAsync(30_000);
  jest.useRealTimers();
  expect((await lost).result).toMatchObject({ code: 3, timeout: 3, positionUnavailable: undefined });
});

test("the time that the customer takes to answer the permission dialog doesn't count towards the timeout", async () => {
  setUp({ system: 'ios' });
  jest.useFakeTimers();
  // The answer takes 60 seconds, twice the limit. A timeout that started before the dialog would
  // have expired by then, so a position as the result shows that it starts afterwards.
  source.requestPermission.mockReturnValueOnce(new Promise((resolve) => setTimeout(() => resolve('granted'), 60_000)));
  const found = locate();
  await jest.advanceTimersByTimeAsync(60_000);
  jest.useRealTimers();
  expect((await found).result).toBe(here);
});
