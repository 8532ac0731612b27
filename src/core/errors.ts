interface GlobalErrorTexts {
  title?: string;
  message?: string;
  actionText?: string;
}

/** An error with texts for the error popup. If a request on a screen fails with this error, the popup usually opens by itself. */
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

/** Thrown by `Api.get` if the server reports that nobody is signed in. */
export class AuthError extends Error {
  override readonly name = 'AuthError';
  readonly isLoggedOut = true;
}

/** Thrown by `Api.get` if the server reports that no address is set. */
export class AddressError extends Error {
  override readonly name = 'AddressError';
  readonly addressNotSet = true;
}

/** Thrown if the customer has signed in or out since the request. The response then belongs to the previous customer. */
export class PreviousCustomerError extends Error {
  override readonly name = 'PreviousCustomerError';
}

/** Thrown if an order fails because its delivery slots are no longer available. `slots` contains new slots from the server, if any. */
export class SaveOrderSlotError extends Error {
  override readonly name = 'SaveOrderSlotError';

  constructor(
    message: string,
    readonly slots: unknown,
  ) {
    super(message);
  }
}

const errorsWithoutResponse = new WeakSet<Error>();

/** Marks the error of a request without a usable response, for example after a timeout or with the HTTP status 500. */
export function markNoResponse<Failure extends Error>(error: Failure): Failure {
  errorsWithoutResponse.add(error);
  return error;
}
/** Returns true if the server may have processed the request despite the error. */
export const hasNoResponse = (error: Error): boolean => errorsWithoutResponse.has(error);

/** Error codes of the browser's geolocation API, also used in native apps. Only `NO_LOCATION_SERVICE` is the app's own code. */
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

/** Thrown if the location of the device is not available. The fields contain the reason. */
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
