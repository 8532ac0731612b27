export interface Position {
  coords: { latitude: number; longitude: number; accuracy: number | null };
  timestamp: number;
}

/** Whether the app may read the exact position; `askable` was not granted so far. */
export type PositionPermission = 'granted' | 'askable' | 'blocked';

/** Codes of the W3C position errors: 1 refused, 2 unavailable, 3 timed out. */
export interface PositionFailure {
  code: number;
  message: string;
}

export interface PositionSource {
  readPermission(): Promise<PositionPermission>;
  /** Shows the system's question. */
  requestPermission(): Promise<PositionPermission>;
  /** Fails with a `PositionFailure`. */
  readPosition(): Promise<Position>;
}
