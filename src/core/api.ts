/*
 * Sends the app's GET and POST requests and turns each response into either converted data or an
 * error. A request gets its common headers first, then runs inside `withMetric`, and its response
 * is judged in three steps: HTTP success with a body, an error reported inside that body, and
 * finally the caller's reader. Errors inside the body go through `toGetError` or `toPostError`,
 * and other failures through `toRequestError`, which marks them as having no usable response.
 * `getExternal` is the exception: it skips the common headers, the metric and the reader. No state
 * is kept between requests.
 */
import { device } from '@/platform/device';
import { startHttpMetric } from '@/platform/http-metrics';
import type { HttpMetric } from '@/platform/http-metrics/types';

import { getAppid } from './app-info';
import { AppStrings } from './app-strings';
import { getAppVersion, getCodePushVersion } from './app-version';
import { X_CATALOG_VERSION, X_DEDUP_FLAG, X_NI_VERSION, X_VOSK_VERSION } from './constants';
import { logSentry } from './crash-log';
import { AddressError, AuthError, GlobalError, SaveOrderSlotError, markNoResponse } from './errors';
import { sendRequest, type HttpResponse } from './http-client';
import type { Reader } from './records/readers';
import { isRecord } from './records/server-values';
import { encodeText } from './texts';
import { extractPathFromUrl } from './url-params';

const { SOMETHING_WENT_WRONG, UNABLE_TO_CONNECT, KELVARO } = AppStrings.errors;
const { CLOSE } = AppStrings.product;

interface ErrorConfig {
  title?: string;
  actionText?: string;
}

interface ApiRequest<Data = unknown> {
  baseURL: string;
  endpoint?: string;
  params?: Record<string, unknown>;
  /** Additional headers. Each replaces the common header with the same name. */
  headers?: Record<string, string>;
  authToken?: string;
  /** Title and button text of the popup for most error responses. Without this field, only network errors open the popup. */
  errorConfig?: ErrorConfig;
  timeout?: number;
  /** Converts the response body. The request fails if the reader can't read it. */
  read?: Reader<Data>;
}

interface ApiPost<Data = unknown> extends Omit<ApiRequest<Data>, 'timeout'> {
  postData?: Record<string, unknown>;
  /** Sends the body as JSON instead of form data. The caller has to set the `content-type` header. */
  ignorePostDataFormatting?: boolean;
}

const urlOf = ({ baseURL, endpoint = '' }: ApiRequest): string => `${baseURL}${endpoint}`;

/**
 * Fields keep the order in which they were added, except that JavaScript puts integer-like names
 * such as `10` first. Anything but a record gives an empty body.
 */
function formatPostData(data: unknown): string {
  if (!isRecord(data)) return '';
  return Object.entries(data)
    .map(([name, value]) => `${encodeText(name)}=${encodeText(value)}`)
    .join('&');
}

/** Merges headers. A later header replaces an earlier one with the same name, in upper or lower case. */
function mergeHeaders(...sets: Record<string, string>[]): Record<string, string> {
  // The key is the lower-case name, and the value keeps the spelling of the last header.
  // `Content-Type` from a later set thus replaces `content-type` instead of being sent beside it.
  const merged = new Map<string, [string, string]>();
  for (const [name, value] of sets.flatMap(Object.entries<string>)) merged.set(name.toLowerCase(), [name, value]);
  return Object.fromEntries(merged.values());
}

async function commonHeaders(request: ApiRequest): Promise<Record<string, string>> {
  // The caller's headers come last so that they can replace the token and the app's own values.
  return mergeHeaders(
    request.authToken ? { Authorization: `Bearer ${request.authToken}` } : {},
    {
      'X-APP-VERSION': getAppVersion(),
      'X-FU-VERSION': await getCodePushVersion(),
      'X-APP-ID': getAppid(),
      'X-NATIVE-APP': device.operatingSystem,
      'X-NI-VERSION': X_NI_VERSION,
      'X-VOSK-VERSION': X_VOSK_VERSION,
      'X-CATALOG-VERSION': X_CATALOG_VERSION,
      'X-DEDUP-FLAG': X_DEDUP_FLAG,
    },
    request.headers ?? {},
  );
}

/** Records a performance metric for a request. Errors of the metric don't affect the request. */
async function withMetric(url: string, method: 'GET' | 'POST', call: () => Promise<HttpResponse>): Promise<HttpResponse> {
  let metric: HttpMetric | undefined;
  // Runs one step of the metric. After an exception the metric is dropped, so the later steps do
  // nothing through `?.`.
  const attempt = (step: () => void) => {
    try {
      step();
    } catch {
      metric = undefined;
    }
  };
  attempt(() => {
    metric = startHttpMetric({ url, method, path: extractPathFromUrl(url) });
  });
  // Stays outside `attempt`, which would swallow an exception of the request itself.
  const response = await call();
  attempt(() => {
    // The status can be missing if no response arrived. The metric then gets no response code but
    // is still stopped.
    if (response.status) metric?.setResponseCode(response.status);
    metric?.putAttribute('success', String(response.ok));
    metric?.stop();
  });
  return response;
}

type Body = Record<string, unknown>;

/**
 * The server can report an error with HTTP status 200, so the body has to be checked even if
 * `response.ok` is true.
 */
const hasError = (data: unknown): data is Body => isRecord(data) && data.status === 'error';
/**
 * Falls back to `text` if `message` is missing or empty, and to an empty string if both are.
 */
const messageOf = (body: Body): string => String(body.message || body.text || '');
/**
 * An empty object counts as no configuration, the same as `undefined`.
 */
const hasFields = (config: ErrorConfig | undefined): config is ErrorConfig => Object.keys(config ?? {}).length > 0;

const networkError = () => new GlobalError({ title: KELVARO, message: UNABLE_TO_CONNECT, actionText: CLOSE });

function toResponseError(body: Body, errorConfig: ErrorConfig | undefined): Error {
  const message = messageOf(body);
  return hasFields(errorConfig) ? new GlobalError({ ...errorConfig, message }) : new Error(message);
}

/**
 * `null` and an empty string also convert to 0 and so count as not signed in. Only `undefined` is
 * excluded explicitly.
 */
function toGetError(body: Body, errorConfig: ErrorConfig | undefined): Error {
  // `logged_in` is 0 or "0" if nobody is signed in. If the field is missing, the customer may still be signed in.
  if (body.logged_in !== undefined && Number(body.logged_in) === 0) return new AuthError(messageOf(body));
  // Accepts 1 and "1"; a missing field becomes NaN and doesn't match. The sign-in check comes
  // first, so a response with both problems gives an AuthError.
  if (Number(body.address_not_set) === 1) return new AddressError(messageOf(body));
  return toResponseError(body, errorConfig);
}

function toPostError(body: Body, errorConfig: ErrorConfig | undefined): Error {
  // Checks that the field exists, not its value: an empty `slots` still means that the delivery
  // slot has expired without an alternative.
  if ('slots' in body) return new SaveOrderSlotError(messageOf(body) || SOMETHING_WENT_WRONG, body.slots);
  return toResponseError(body, errorConfig);
}

function reportFailure({ baseURL, endpoint, params }: ApiRequest, response: HttpResponse): void {
  // A successful status gets here if the body was empty or unreadable. `readResponse` has already
  // logged the unreadable case, so reporting it here would duplicate it.
  if (response.ok) return;
  const { status: statusCode, problem, data, originalError } = response;
  logSentry({
    message: `API Error :: status code ${statusCode}`,
    level: 'error',
    extra: { baseURL, endpoint, params, problem, statusCode, data, originalError: originalError?.message },
  });
}

/** Creates the error for a request that failed, or whose response is empty or can't be read. */
function toRequestError(request: ApiRequest, response: HttpResponse): Error {
  // Comes before the check of `errorConfig`, so a lost connection gives the same popup for every
  // request and isn't reported.
  if (response.problem === 'NETWORK_ERROR') return markNoResponse(networkError());
  // The caller's configuration only decides whether a popup error is created. Its title and button
  // text aren't used here, and the failure isn't reported.
  if (hasFields(request.errorConfig)) {
    return markNoResponse(new GlobalError({ title: KELVARO, message: SOMETHING_WENT_WRONG, actionText: CLOSE }));
  }
  reportFailure(request, response);
  return markNoResponse(new Error(SOMETHING_WENT_WRONG));
}

const isEmptyList = (data: unknown): boolean => Array.isArray(data) && !data.length;

function readResponse<Data>(request: ApiRequest<Data>, response: HttpResponse): Data {
  // Without a reader, `Data` is only the caller's assumption; nothing checks the body at runtime.
  if (!request.read) return response.data as Data;
  // `undefined` is the reader's only sign of failure. Other falsy results, such as `null` or 0,
  // are returned as valid data.
  let value = request.read(response.data);
  // The server sends an empty object as an empty array.
  if (value === undefined && isEmptyList(response.data)) value = request.read({});
  if (value !== undefined) return value;
  const { baseURL, endpoint } = request;
  logSentry({ message: 'API Response Error :: Invalid response', level: 'error', extra: { baseURL, endpoint } });
  throw toRequestError(request, response);
}

function logInvalidBody({ baseURL, endpoint, params }: ApiRequest, data: unknown): void {
  // Parsed objects and lists pass, as does an empty body. What remains is mostly text, such as an
  // HTML page sent in place of JSON. It is only logged; the request continues.
  if (!data || typeof data === 'object') return;
  logSentry({
    message: 'API Response Error :: No response.data object',
    level: 'info',
    extra: { baseURL, endpoint, params, response: data },
  });
}

/**
 * Sends requests without retrying or caching them. A failed request throws one of the classes in `errors.ts` or a plain
 * Error.
 */
export const Api = {
  formatPostData,

  async get<Data = unknown>(request: ApiRequest<Data>): Promise<Data> {
    const headers = await commonHeaders(request);
    const url = urlOf(request);
    const { params, timeout, errorConfig } = request;
    const response = await withMetric(url, 'GET', () => sendRequest({ method: 'GET', url, params, headers, timeout }));
    logInvalidBody(request, response.data);

    // An empty body fails even with status 200 and continues to `toRequestError` below.
    if (response.ok && response.data) {
      if (hasError(response.data)) throw toGetError(response.data, errorConfig);
      return readResponse(request, response);
    }
    const failure = toRequestError(request, response);
    // Status 400 may carry a message from the server. It replaces the general text only if the
    // failure is a plain Error, so popup errors keep their own text. The replacement doesn't have
    // the mark set by `markNoResponse`, and the failure has already been reported at this point.
    const message = response.status === 400 && hasError(response.data) ? response.data.message : '';
    throw message && !(failure instanceof GlobalError) ? new Error(String(message)) : failure;
  },

  async post<Data = unknown>(request: ApiPost<Data>): Promise<Data> {
    // The form type is only a default. It has to come first so that a `content-type` header from
    // the caller replaces it.
    const headers = mergeHeaders({ 'content-type': 'application/x-www-form-urlencoded' }, await commonHeaders(request));
    const url = urlOf(request);
    const { params, postData, ignorePostDataFormatting, errorConfig } = request;
    // Without `postData`, the JSON variant sends no body at all because `JSON.stringify` returns
    // `undefined`, while the form variant sends an empty string.
    const body = ignorePostDataFormatting ? JSON.stringify(postData) : formatPostData(postData);
    const response = await withMetric(url, 'POST', () => sendRequest({ method: 'POST', url, params, headers, body }));
    logInvalidBody(request, response.data);

    if (response.ok && response.data) {
      if (hasError(response.data)) throw toPostError(response.data, errorConfig);
      return readResponse(request, response);
    }
    throw toRequestError(request, response);
  },

  async getWithHeaders<Data = unknown>(request: ApiRequest<Data>): Promise<{ data: Data; headers: Record<string, string> }> {
    const headers = await commonHeaders(request);
    const url = urlOf(request);
    const { params, timeout } = request;
    const response = await withMetric(url, 'GET', () => sendRequest({ method: 'GET', url, params, headers, timeout }));

    if (response.ok && response.data) {
      // Sign-in and address problems aren't told apart here, unlike in `get`: an error in the body
      // becomes a plain Error.
      if (hasError(response.data)) throw new Error(messageOf(response.data) || SOMETHING_WENT_WRONG);
      return { data: readResponse(request, response), headers: response.headers };
    }
    // Removing `errorConfig` makes `toRequestError` report the failure and return a plain Error.
    // Only a lost connection still gives a GlobalError.
    throw toRequestError({ ...request, errorConfig: undefined }, response);
  },

  /** Sends a GET request to a third-party server, without the headers that describe the app. */
  async getExternal<Data = unknown>(request: Omit<ApiRequest, 'errorConfig' | 'read'>): Promise<Data> {
    const { params, timeout, authToken } = request;
    const headers = mergeHeaders(authToken ? { Authorization: `Bearer ${authToken}` } : {}, request.headers ?? {});
    const response = await sendRequest({ method: 'GET', url: urlOf(request), params, headers, timeout, isExternal: true });
    // A successful status is enough: an empty body is returned as it is, and so is a body that
    // reports an error.
    if (response.ok) return response.data as Data;
    throw new Error((hasError(response.data) && String(response.data.message || '')) || SOMETHING_WENT_WRONG);
  },
};
