export interface Position {
  coords: { latitude: number; longitude: number; accuracy: number | null };
  timestamp: number;
}

/** Permission for the precise location. `askable`: not granted, but the system's prompt can still be shown. */
export type PositionPermission = 'granted' | 'askable' | 'blocked';

/** Uses the error codes of the browser's Geolocation API: 1 permission denied, 2 position unavailable, 3 timeout. */
export interface PositionFailure {
  code: number;
  message: string;
}

export interface PositionSource {
  readPermission(): Promise<PositionPermission>;
  /** Shows the system's permission prompt. */
  requestPermission(): Promise<PositionPermission>;
  /** Rejects with a `PositionFailure`. */
  readPosition(): Promise<Position>;
}
