import { randomUUID } from 'node:crypto';
import type { Context, Hono } from 'hono';
import { getCookie, setCookie } from 'hono/cookie';

import type { Gateway } from './payments/payment';
import { newShopper, type Shopper } from './shopper';
import type { CountryCode } from './world/places';

/**
 * The delivery location of the session. In the UAE and Oman, `city` may name the whole country. `subcity` is then the
 * selected city.
 */
export type Place = {
  city: string;
  subcity: string;
  locality: string;
  pincode: string;
  lat?: number;
  lng?: number;
};

export type Fault = {
  /** Part of the URL, such as "utils/init". */
  path: string;
  /** "lost" drops the request before it is processed. "unheard" processes it and drops the response. */
  kind: 'error' | 'status' | 'slow' | 'lost' | 'unheard' | 'nonsense';
  /** The number of further requests that the fault affects. */
  times: number;
  message?: string;
  status?: number;
  ms?: number;
};

type ReceivedEvent = { at: string; source: string; name: string; payload: unknown };
type RefusedRequest = { at: string; method: string; path: string; reason: string };

export type Session = {
  id: string;
  appId: string;
  country: CountryCode;
  place?: Place;
  /** The location of the device, once the app has sent it for the sister market. */
  position?: { lat: number; lng: number };
  /** Identifies the session to the location service, which gets no cookie. */
  crossDomainToken: string;
  flags: Record<string, string>;
  /** True if the browser app sends no tracking events. The app reads this setting when it opens. */
  trackingDisabled: boolean;
  faults: Fault[];
  events: ReceivedEvent[];
  refused: RefusedRequest[];
  /** The payment gateway, if it isn't the default one of the country. */
  gateway?: Gateway;
  /** The speed at which orders progress: 1 is real time, 10 is ten times as fast. */
  pace: number;
  /** Slots and products that can no longer be ordered, even if the app still shows them. */
  soldOut: { slots: string[]; goods: string[] };
  /** The signed-in customer, the cart and the checkout. */
  shopper: Shopper;
};

export type ShopEnv = {
  Bindings: { incoming?: { socket: { destroy(): void } } };
  Variables: { session?: Session; isQueryRead?: boolean };
};
export type ShopApp = Hono<ShopEnv>;
export type ShopContext = Context<ShopEnv>;

const COOKIE = 'kelvaro_session';
const YEAR = 365 * 24 * 3600;
const MOST_SESSIONS = 500;
const MOST_RECORDS = 500;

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
    refused: [],
    pace: 1,
    soldOut: { slots: [], goods: [] },
    shopper: newShopper(),
  };
}

/**
 * Marks a session as used. If there are too many, the one that was unused for longest is
 * deleted, so that the memory doesn't fill up.
 */
function remember(session: Session) {
  sessions.delete(session.id);
  sessions.set(session.id, session);
  const oldest = sessions.keys().next().value;
  if (sessions.size > MOST_SESSIONS && oldest !== undefined) sessions.delete(oldest);
}

/** Returns the session of the cookie or, without a cookie, of the app ID. If there is none, starts a new session. */
export function sessionOf(c: ShopContext): Session {
  const known = c.get('session');
  if (known) return known;
  const id = getCookie(c, COOKIE);
  const appId = c.req.header('x-app-id') ?? '';
  const found =
    (id ? sessions.get(id) : undefined) ?? (appId && !id ? [...sessions.values()].find((each) => each.appId === appId) : undefined);
  const session = found ?? newSession(appId);
  if (appId) session.appId = appId;
  remember(session);
  c.set('session', session);
  if (id !== session.id) giveCookie(c, session);
  return session;
}

function giveCookie(c: ShopContext, session: Session) {
  setCookie(c, COOKIE, session.id, { path: '/', httpOnly: true, sameSite: 'Lax', maxAge: YEAR });
}

/** Replaces the session cookie, so that the old one is invalid after a logout. */
export function renewCookie(c: ShopContext, session: Session) {
  sessions.delete(session.id);
  session.id = randomUUID();
  remember(session);
  giveCookie(c, session);
}

export function resetSession(session: Session) {
  const fresh = newSession(session.appId);
  Object.assign(session, { ...fresh, id: session.id, place: undefined, position: undefined, gateway: undefined });
}

/** Returns all sessions, to find the data for requests without a cookie, such as invoices. */
export const allSessions = () => sessions.values();

/** Returns the session that a bearer token belongs to. The token is that of a guest or of a customer. */
export function sessionOfToken(token: string): Session | undefined {
  for (const session of sessions.values()) {
    if (session.crossDomainToken === token || session.shopper.customer?.token === token) return session;
  }
  return undefined;
}

export function recordEvent(session: Session, source: string, name: string, payload: unknown) {
  keep(session.events, { at: new Date().toISOString(), source, name, payload });
}

export function recordRefusal(session: Session, c: ShopContext, reason: string) {
  keep(session.refused, { at: new Date().toISOString(), method: c.req.method, path: c.req.path, reason });
}

function keep<T>(list: T[], entry: T) {
  list.push(entry);
  if (list.length > MOST_RECORDS) list.shift();
}

/** Returns the origin of the request, such as "http://localhost:8080". The URLs of the local shop in responses start with it. */
export function originOf(c: ShopContext): string {
  return new URL(c.req.url).origin;
}
