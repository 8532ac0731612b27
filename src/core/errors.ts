interface GlobalErrorTexts {
  title?: string;
  message?: string;
  actionText?: string;
}

/** An error that the shopper must see: the error popup shows it. */
export class GlobalError extends Error {
  readonly title: string;
  readonly actionText: string;

  constructor({ title, message, actionText }: GlobalErrorTexts = {}) {
    super(message || '');
    this.name = 'GlobalError';
    this.title = title || '';
    this.actionText = actionText || '';
  }
}

/** The server says that nobody is signed in. */
export class AuthError extends Error {
  override readonly name = 'AuthError';
  readonly isLoggedOut = true;
}

/** The server says that no address is set. */
export class AddressError extends Error {
  override readonly name = 'AddressError';
  readonly addressNotSet = true;
}

/** The answer belongs to somebody who no longer holds the phone. */
export class FormerShopperError extends Error {
  override readonly name = 'FormerShopperError';
}

/** The chosen slots are gone; `slots` is what the server sent of them. */
export class SaveOrderSlotError extends Error {
  override readonly name = 'SaveOrderSlotError';

  constructor(
    message: string,
    readonly slots: unknown,
  ) {
    super(message);
  }
}

const unanswered = new WeakSet<Error>();

/** Marks the failure of a call that no answer came to. */
export function withoutAnswer<Failure extends Error>(error: Failure): Failure {
  unanswered.add(error);
  return error;
}
/** Whether the server may have done all the same what it was asked for. */
export const isUnanswered = (error: Error): boolean => unanswered.has(error);

/** Codes of the platform's position errors. */
export enum GeolocationErrorCodes {
  PERMISSION_DENIED = 1,
  POSITION_UNAVAILABLE = 2,
  TIMEOUT = 3,
  NO_LOCATION_SERVICE = 4,
}

interface GeolocationFailure {
  code?: number;
  message?: string;
  PERMISSION_DENIED?: number;
  PERMISSION_NEVER_ASK_AGAIN_ANDROID?: number;
  POSITION_UNAVAILABLE?: number;
  TIMEOUT?: number;
  NO_LOCATION_SERVICE?: number;
}

/** The phone's position cannot be had; the flags say why. */
export class GeolocationError extends Error {
  override readonly name = 'GeolocationError';
  readonly code?: number;
  readonly permissionDenied?: number;
  readonly permissionNeverAskAgainAndroid?: number;
  readonly positionUnavailable?: number;
  readonly timeout?: number;
  readonly noLocationService?: number;

  constructor(message: string, details: GeolocationFailure = {}) {
    super(details.message ?? message);
    this.code = details.code;
    this.permissionDenied = details.PERMISSION_DENIED;
    this.permissionNeverAskAgainAndroid = details.PERMISSION_NEVER_ASK_AGAIN_ANDROID;
    this.positionUnavailable = details.POSITION_UNAVAILABLE;
    this.timeout = details.TIMEOUT;
    this.noLocationService = details.NO_LOCATION_SERVICE;
  }
}
