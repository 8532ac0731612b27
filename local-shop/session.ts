import { randomUUID } from 'node:crypto';
import type { Context, Hono } from 'hono';
import { getCookie, setCookie } from 'hono/cookie';

import { newCustomerSession, type CustomerSession } from './customer-session';
import type { Gateway } from './payments/payment';
import type { CountryCode } from './world/places';

/**
 * The delivery location of the session. In GCC countries, `city` may name the whole country. `subcity` is then the
 * selected city.
 */
export type DeliveryLocation = {
  city: string;
  subcity: string;
  locality: string;
  pincode: string;
  lat?: number;
  lng?: number;
};

export type Fault = {
  /** Part of the URL path, such as "utils/init". */
  path: string;
  /**
   * "lost-request" drops the request before it is processed. "lost-response" processes it and drops the response. In both
   * cases, the browser may repeat the request by itself.
   */
  kind: 'error' | 'status' | 'slow' | 'lost-request' | 'lost-response' | 'invalid-response';
  /** The number of further requests that the fault affects. */
  times: number;
  message?: string;
  status?: number;
  ms?: number;
};

type ReceivedEvent = { at: string; source: string; name: string; payload: unknown };
type RejectedRequest = { at: string; method: string; path: string; reason: string };

export type Session = CustomerSession & {
  id: string;
  appId: string;
  country: CountryCode;
  location?: DeliveryLocation;
  /** The location of the device. Until the app has sent it, the category of Corlane Market is empty. */
  deviceLocation?: { lat: number; lng: number };
  /** Identifies the session in requests to the location service. */
  crossDomainToken: string;
  /** Remote Config values that were set on the control page or by an end-to-end test. */
  flags: Record<string, string>;
  /** True if the browser app sends no events to analytics SDKs. The app reads this setting when it opens. */
  trackingDisabled: boolean;
  faults: Fault[];
  events: ReceivedEvent[];
  rejectedRequests: RejectedRequest[];
  /** Replaces the default payment gateway of the country. */
  gateway?: Gateway;
  /** The speed at which orders progress: 1 is real time, 10 is ten times as fast. */
  pace: number;
  /** Slots and products that can no longer be ordered, even if the app still shows them. */
  soldOut: { slots: string[]; products: string[] };
};

export type ShopEnv = {
  Bindings: { incoming?: { socket: { destroy(): void } } };
  /** `isQueryRead` is true after `queryOf()` has read the query parameters. */
  Variables: { session?: Session; isQueryRead?: boolean };
};
export type ShopApp = Hono<ShopEnv>;
export type ShopContext = Context<ShopEnv>;

const COOKIE = 'kelvaro_session';
const YEAR = 365 * 24 * 3600;
const MAX_SESSIONS = 500;
const MAX_LOG_ENTRIES = 500;

const sessions = new Map<string, Session>();

function newSession(appId: string): Session {
  const id = randomUUID();
  return {
    id,
    appId,
    country: 'IN',
    crossDomainToken: `xd-${id}`,
    flags: {},
    trackingDisabled: false,
    faults: [],
    events: [],
    rejectedRequests: [],
    pace: 1,
    soldOut: { slots: [], products: [] },
    ...newCustomerSession(),
  };
}

/**
 * Marks a session as used. If there are too many sessions, deletes the one that was unused for longest, so that the memory
 * doesn't fill up.
 */
function markAsUsed(session: Session) {
  sessions.delete(session.id);
  sessions.set(session.id, session);
  const oldest = sessions.keys().next().value;
  if (sessions.size > MAX_SESSIONS && oldest !== undefined) sessions.delete(oldest);
}

/** Finds the session by the cookie or, without a cookie, by the app ID. If there is none, starts a new session. */
export function sessionOf(c: ShopContext): Session {
  const current = c.get('session');
  if (current) return current;
  const id = getCookie(c, COOKIE);
  const appId = c.req.header('x-app-id') ?? '';
  const byAppId = appId && !id ? [...sessions.values()].find((each) => each.appId === appId) : undefined;
  const session = sessions.get(id ?? '') ?? byAppId ?? newSession(appId);
  if (appId) session.appId = appId;
  markAsUsed(session);
  c.set('session', session);
  if (id !== session.id) setSessionCookie(c, session);
  return session;
}

function setSessionCookie(c: ShopContext, session: Session) {
  setCookie(c, COOKIE, session.id, { path: '/', httpOnly: true, sameSite: 'Lax', maxAge: YEAR });
}

/** Replaces the session cookie, so that the old one is invalid after a logout. */
export function renewCookie(c: ShopContext, session: Session) {
  sessions.delete(session.id);
  session.id = randomUUID();
  markAsUsed(session);
  setSessionCookie(c, session);
}

export function resetSession(session: Session) {
  const fresh = newSession(session.appId);
  Object.assign(session, { ...fresh, id: session.id, location: undefined, deviceLocation: undefined, gateway: undefined });
}

/** Returns all sessions. Requests without a sign-in, such as those for an invoice, search them for their data. */
export const allSessions = () => sessions.values();

/** Finds a session by its cross-domain token or by the token of its signed-in customer. */
export function sessionOfToken(token: string): Session | undefined {
  for (const session of sessions.values()) {
    if (session.crossDomainToken === token || session.customer?.token === token) return session;
  }
  return undefined;
}

export function recordEvent(session: Session, source: string, name: string, payload: unknown) {
  addToLog(session.events, { at: new Date().toISOString(), source, name, payload });
}

export function logRejectedRequest(session: Session, c: ShopContext, reason: string) {
  addToLog(session.rejectedRequests, { at: new Date().toISOString(), method: c.req.method, path: c.req.path, reason });
}

function addToLog<T>(list: T[], entry: T) {
  list.push(entry);
  if (list.length > MAX_LOG_ENTRIES) list.shift();
}

/** Returns the origin of the request, such as "http://localhost:8080". Responses use it for URLs of the mock server. */
export function originOf(c: ShopContext): string {
  return new URL(c.req.url).origin;
}
