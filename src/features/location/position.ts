import { AppStrings } from '@/core/app-strings';
import { GeolocationError, GeolocationErrorCodes } from '@/core/errors';
import { to } from '@/core/result';
import { device } from '@/platform/device';
import { positionSource } from '@/platform/position';
import type { Position, PositionFailure, PositionPermission } from '@/platform/position/types';

const { DENIED_PERMISSION, LOCATION_SERVICE_IS_OFF } = AppStrings.geolocation;
const { WE_ARE_UNABLE_TO_GET_YOUR_LOCATION } = AppStrings.localitySelection;
const { GO_TO_LOCATION_SETTINGS_ANDROID, GO_TO_LOCATION_SETTINGS_IOS } = AppStrings.onBoardingChoice;

/** Time limit for finding the position. Indoors, a device may never find it, and the loader would stay open. */
const POSITION_TIMEOUT_MS = 30_000;

const isIOS = () => device.operatingSystem === 'ios';

type Kind = keyof typeof GeolocationErrorCodes;
function positionError(kind: Kind, message: string): GeolocationError {
  const code = GeolocationErrorCodes[kind];
  return new GeolocationError(message, { code, message, [kind]: code });
}
const permissionError = () => positionError('PERMISSION_DENIED', DENIED_PERMISSION);

function toGeolocationError({ code, message }: PositionFailure): GeolocationError {
  const kind = GeolocationErrorCodes[code] as Kind | undefined;
  return positionError(kind ?? 'POSITION_UNAVAILABLE', message);
}

function readPositionWithTimeout(): Promise<Position> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(positionError('TIMEOUT', WE_ARE_UNABLE_TO_GET_YOUR_LOCATION)), POSITION_TIMEOUT_MS);
    positionSource
      .readPosition()
      .then(resolve, (failure: PositionFailure) => reject(toGeolocationError(failure)))
      .finally(() => clearTimeout(timer));
  });
}

/** Returns the position of the device. Asks for the permission only on iOS. On Android, call `getCurrentLocation()`, which asks first. */
export async function getGeolocation(): Promise<Position> {
  if (isIOS()) {
    // On iOS, the position request doesn't ask for the permission. Ask before the timeout starts, because the customer
    // may take long to answer.
    const [, permission] = await to(positionSource.requestPermission());
    if (permission !== 'granted') throw permissionError();
  }
  return readPositionWithTimeout();
}

/** Returns undefined if the device doesn't report the permission. */
export async function getAndroidLocationPermissionStatus(): Promise<PositionPermission | undefined> {
  const [, permission] = await to(positionSource.readPermission());
  return permission;
}

export async function requestAndroidLocationPermission(): Promise<boolean> {
  const [, permission] = await to(positionSource.requestPermission());
  return permission === 'granted';
}

async function isLocationServiceOn(): Promise<boolean> {
  const [, isOn] = await to(device.isLocationServiceOn());
  return Boolean(isOn);
}

export async function checkIsLocationPermissionGranted(): Promise<boolean> {
  if (!(await isLocationServiceOn())) return false;
  const [, permission] = await to(positionSource.readPermission());
  return permission === 'granted';
}

interface PermissionCallbacks {
  onRequestPermission?: () => void;
  onGrantPermission?: () => void;
  onRejectPermission?: () => void;
}

/** Returns the position of the device, after requesting the permission if necessary. Throws a `GeolocationError` on failure. */
export async function getCurrentLocation(callbacks: PermissionCallbacks = {}): Promise<Position> {
  if (!(await isLocationServiceOn())) throw positionError('NO_LOCATION_SERVICE', LOCATION_SERVICE_IS_OFF);
  if (isIOS()) return getGeolocation();

  const permission = await getAndroidLocationPermissionStatus();
  if (permission === 'granted') return getGeolocation();
  if (permission !== 'askable') throw permissionError();

  const isGranted = await requestAndroidLocationPermission();
  callbacks.onRequestPermission?.();
  if (!isGranted) {
    callbacks.onRejectPermission?.();
    throw permissionError();
  }
  callbacks.onGrantPermission?.();
  return getGeolocation();
}

export function getLocationServicePopupMessage(): string {
  return isIOS() ? GO_TO_LOCATION_SETTINGS_IOS : GO_TO_LOCATION_SETTINGS_ANDROID;
}
