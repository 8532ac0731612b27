import { withQuery } from './url-params';

/** The result of an HTTP request. Requests never reject: a failed one has a `problem`. */
export interface HttpResponse {
  ok: boolean;
  /** Undefined for a status in the 200s. */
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
  /** Third-party servers get no cookies. Most of them would reject a browser request with credentials (CORS). */
  isExternal?: boolean;
}

/**
 * Without a timeout, a request without a response would keep the loader, and block the app, forever. iOS cancels
 * requests after a minute as well. After a shorter timeout, an order might be reported as failed although the server
 * has accepted it.
 */
const DEFAULT_TIMEOUT_MS = 60_000;

async function readBody(response: Response): Promise<unknown> {
  const text = await response.text();
  if (!text) return undefined;
  try {
    return JSON.parse(text);
  } catch (error) {
    // When a connection breaks, native apps get the first half of a response as if it were complete.
    if (response.ok && /^\s*[{[]/.test(text)) throw error;
    return text;
  }
}

export async function sendRequest({ method, url, params, headers, body, timeout, isExternal }: HttpRequest): Promise<HttpResponse> {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), timeout || DEFAULT_TIMEOUT_MS);
  try {
    // The session cookie keeps the customer signed in.
    const response = await fetch(withQuery(url, params), {
      method,
      headers,
      body,
      credentials: isExternal ? 'omit' : 'include',
      signal: abort.signal,
    });
    const data = await readBody(response);
    if (abort.signal.aborted) throw new Error('The answer came too late');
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
