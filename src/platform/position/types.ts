export interface Position {
  coords: { latitude: number; longitude: number; accuracy: number | null };
  timestamp: number;
}

/**
 * Location permission. On Android, `granted` means that the app can read the precise location.
 * `askable`: not granted, but the system can still show its prompt. `blocked`: only the system settings can grant it.
 * On the web, a blocked permission also counts as `askable`.
 */
export type PositionPermission = 'granted' | 'askable' | 'blocked';

/** `code` is an error code of the browser's Geolocation API: 1 permission denied, 2 position unavailable, 3 timeout. */
export interface PositionFailure {
  code: number;
  message: string;
}

export interface PositionSource {
  readPermission(): Promise<PositionPermission>;
  requestPermission(): Promise<PositionPermission>;
  /** On failure, rejects with a `PositionFailure`. */
  readPosition(): Promise<Position>;
}
