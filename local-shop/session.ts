import { randomUUID } from 'node:crypto';
import type { Context, Hono } from 'hono';
import { getCookie, setCookie } from 'hono/cookie';

import type { Gateway } from './payments/payment';
import { newShopper, type Shopper } from './shopper';
import type { CountryCode } from './world/places';

/** Where the session has its goods delivered. `city` is the main city of the Gulf countries, `subcity` the chosen one. */
export type Place = {
  city: string;
  subcity: string;
  locality: string;
  pincode: string;
  lat?: number;
  lng?: number;
};

export type Fault = {
  /** Part of the address, "utils/init". */
  path: string;
  /** "lost" drops the call before anything is done, "unheard" does the work and drops the answer. */
  kind: 'error' | 'status' | 'slow' | 'lost' | 'unheard' | 'nonsense';
  /** How many calls it still hits. */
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
  /** The phone's position, once it was told for the sister market. */
  position?: { lat: number; lng: number };
  /** Names the shopper to servers that get no cookie, also as a guest. */
  crossDomainToken: string;
  flags: Record<string, string>;
  /** The app's page is told so when it opens. */
  trackingDisabled: boolean;
  faults: Fault[];
  events: ReceivedEvent[];
  refused: RefusedRequest[];
  /** Whoever the money goes through, where it isn't the usual one of the country. */
  gateway?: Gateway;
  /** How many times as fast as the clock riders are. */
  pace: number;
  /** Slots and goods that nobody gets any more, though the lists still showed them. */
  soldOut: { slots: string[]; goods: string[] };
  /** Customers, cart, favourites: all that the shopper's own calls change. */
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

/** Keeps a year of visits from filling the memory: the session unused for longest goes first. */
function remember(session: Session) {
  sessions.delete(session.id);
  sessions.set(session.id, session);
  const oldest = sessions.keys().next().value;
  if (sessions.size > MOST_SESSIONS && oldest !== undefined) sessions.delete(oldest);
}

/** The caller's session; a first call gets one and its cookie. */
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

/** After a logout the old cookie opens nothing any more. */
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

/** For calls that come without a cookie. */
export const allSessions = () => sessions.values();

/** The session that a bearer token belongs to: its guest's or its customer's. */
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

/** "http://localhost:8080", as the request named it: every address in an answer begins with it. */
export function originOf(c: ShopContext): string {
  return new URL(c.req.url).origin;
}
