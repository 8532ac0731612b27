import { withQuery } from './url-params';

/** What an HTTP call came to. It never throws: a failure is an answer with a `problem`. */
export interface HttpAnswer {
  ok: boolean;
  /** Absent when an answer in the 200s came. */
  problem?: 'NETWORK_ERROR' | 'TIMEOUT_ERROR' | 'CLIENT_ERROR' | 'SERVER_ERROR';
  status?: number;
  /** Decoded JSON, else the text; nothing for an empty body. */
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
  /** Outside servers get no cookies, and most would refuse a browser that sends them. */
  isExternal?: boolean;
}

/**
 * A call that is never answered would keep the loader, and with it the whole app, for ever. iPhones end it
 * after a minute by themselves; a shorter wait might report an order as failed that the shop has taken.
 */
const LONGEST_WAIT_MS = 60_000;

async function readBody(response: Response): Promise<unknown> {
  const text = await response.text();
  if (!text) return undefined;
  try {
    return JSON.parse(text);
  } catch (error) {
    // Phones hand on the first half of an answer whose connection broke, as if it were whole.
    if (response.ok && /^\s*[{[]/.test(text)) throw error;
    return text;
  }
}

export async function sendRequest({ method, url, params, headers, body, timeout, isExternal }: HttpRequest): Promise<HttpAnswer> {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), timeout || LONGEST_WAIT_MS);
  try {
    // The login to the shop lives in the cookies.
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
