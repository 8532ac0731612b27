import * as Location from 'expo-location';

import type { PositionFailure, PositionPermission, PositionSource } from './types';

const PERMISSION_DENIED = 1;
const POSITION_UNAVAILABLE = 2;

// On the web, expo-location accepts a cached position of any age by default.
const PRECISE_AND_FRESH = { accuracy: Location.Accuracy.High, maximumAge: 0 };

function toPermission({ granted, canAskAgain, android }: Location.LocationPermissionResponse): PositionPermission {
  // On Android, customers can grant access to the approximate location only, which isn't enough to find their address. The
  // similar setting on iOS isn't checked.
  if (granted && android?.accuracy !== 'coarse') return 'granted';
  return canAskAgain ? 'askable' : 'blocked';
}

function toFailure(error: unknown): PositionFailure {
  const { code, message = '' } = (error ?? {}) as { code?: unknown; message?: string };
  if (typeof code === 'number') return { code, message };
  const isDenied = /PERMISSION|UNAUTHORIZED/i.test(String(code));
  return { code: isDenied ? PERMISSION_DENIED : POSITION_UNAVAILABLE, message };
}

export const positionSource: PositionSource = {
  readPermission: async () => toPermission(await Location.getForegroundPermissionsAsync()),
  requestPermission: async () => toPermission(await Location.requestForegroundPermissionsAsync()),
  async readPosition() {
    try {
      return await Location.getCurrentPositionAsync(PRECISE_AND_FRESH);
    } catch (error) {
      throw toFailure(error);
    }
  },
};
