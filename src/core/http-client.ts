import { withQuery } from './url-params';

/** The result of an HTTP request. `sendRequest` doesn't reject if the request fails. Instead, the result contains a `problem`. */
export interface HttpResponse {
  ok: boolean;
  /** Undefined if the request succeeded, with a status from 200 to 299. */
  problem?: 'NETWORK_ERROR' | 'TIMEOUT_ERROR' | 'CLIENT_ERROR' | 'SERVER_ERROR';
  status?: number;
  /** Parsed JSON, or the text if it isn't JSON. Undefined for an empty body. */
  data?: unknown;
  headers: Record<string, string>;
  originalError?: Error;
}

interface HttpRequest {
  method: 'GET' | 'POST';
  url: string;
  params?: Record<string, unknown>;
  headers: Record<string, string>;
  body?: string;
  timeout?: number;
  /** True for third-party servers. They get no cookies, because browsers block most of their responses to requests with credentials (CORS). */
  isExternal?: boolean;
}

/**
 * The timeout of requests that don't set their own. Without a timeout, a request that gets no response could block the app
 * with its loader forever. With a shorter timeout, the app might report an order as failed although the server accepts it
 * later.
 */
const DEFAULT_TIMEOUT_MS = 60_000;

async function readBody(response: Response): Promise<unknown> {
  const text = await response.text();
  if (!text) return undefined;
  try {
    return JSON.parse(text);
  } catch (error) {
    // When a connection breaks, the Android app gets the first part of a response as if it were complete.
    if (response.ok && /^\s*[{[]/.test(text)) throw error;
    return text;
  }
}

export async function sendRequest({ method, url, params, headers, body, timeout, isExternal }: HttpRequest): Promise<HttpResponse> {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), timeout || DEFAULT_TIMEOUT_MS);
  try {
    // Only our own servers get cookies, including the session cookie that keeps the customer signed in.
    const response = await fetch(withQuery(url, params), {
      method,
      headers,
      body,
      credentials: isExternal ? 'omit' : 'include',
      signal: abort.signal,
    });
    const data = await readBody(response);
    if (abort.signal.aborted) throw new Error('The response arrived too late');
    return {
      ok: response.ok,
      problem: response.ok ? undefined : response.status >= 500 ? 'SERVER_ERROR' : 'CLIENT_ERROR',
      status: response.status,
      data,
      headers: Object.fromEntries(response.headers.entries()),
    };
  } catch (error) {
    return {
      ok: false,
      problem: abort.signal.aborted ? 'TIMEOUT_ERROR' : 'NETWORK_ERROR',
      headers: {},
      originalError: error as Error,
    };
  } finally {
    clearTimeout(timer);
  }
}
